import { i64, MsgRecord, u8 } from '#core';
import { MARRIAGE_DIVORCE_INTERVAL, REBUY_MARRIAGE_PACKAGE_INTERVAL, SerTimeMgr } from '#game';
import { marriageText } from '#late';

const left = (since: number, interval: number) => Math.max(0, interval - (SerTimeMgr.Ins.NowRelSec - since));

/** The player's marriage. Times are seconds on the server's clock. */
export class MarriageInfo extends MsgRecord({
    /** The spouse's player id; 0 for none. */
    idMate: i64,
    marryTime: i64,
    /** The package that the player has bought: a type of `MARRIAGE_PACKAGE_INFO`, 0 for none. */
    ringLev: u8,
    /** Transfers of experience that the player may still make. */
    transferLftCount: u8,
    buyedTransferCount: u8,
    /** The spouse's transfers that wait for the player. */
    recvTransferCount: u8,
    /** Time of the last divorce; 0 for none. */
    divorceTime: i64,
    /** From when on the next package must wait. */
    rebuyGiftTime: i64,
    /** Lines that were kept for the spouse. */
    offlineMsgCount: u8,
}) {
    getMarryDesc(): string {
        return marriageText(!!this.idMate);
    }
    getDivorceLftTime(): number {
        return left(this.divorceTime, MARRIAGE_DIVORCE_INTERVAL);
    }
    getRebuyLftTime(): number {
        return left(this.rebuyGiftTime, REBUY_MARRIAGE_PACKAGE_INTERVAL);
    }
}
