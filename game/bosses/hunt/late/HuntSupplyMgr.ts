import { Ins, MsgRecord, Observer, str, u16, u32 } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN, getCurHHMM, HUNT_SUPPLY_CLOSE_TIME, HUNT_SUPPLY_OPEN_TIME, SerTimeMgr, ui } from '#game';
import { TEXT } from '#texts';

/** A purchase of the guild's supply, and the member who made it. */
export class EliteShopBuyLog extends MsgRecord({
    u32Goodsid: u32,
    szName: str(_MAX_NAMESIZE),
    /** One of `GUILD_JOB`. */
    u16Job: u16,
    u16State: u16,
    u32Timestamp: u32,
}) {}

/** The supplies of the hunt, on sale from Tuesday to Friday. */
export class HuntSupplyMgr {
    static get Ins(): HuntSupplyMgr {
        return Ins(HuntSupplyMgr);
    }

    private supplyItemInfo: EliteShopBuyLog[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.supplyItemInfo = []));
    }

    EliteShopBuyLogList(log: EliteShopBuyLog[]): void {
        this.supplyItemInfo = log;
    }

    EliteShopBuyLog(bought: EliteShopBuyLog): void {
        this.supplyItemInfo.push(bought);
    }

    /** In the order of the purchases. */
    getBuyLog(): readonly EliteShopBuyLog[] {
        return this.supplyItemInfo;
    }

    /** Whether the supplies are on sale now. */
    CheckTime(showTip = false): boolean {
        const now = (SerTimeMgr.Ins.ServerDate.getDay() || 7) * 10000 + getCurHHMM(),
            isOpen = now >= HUNT_SUPPLY_OPEN_TIME && now < HUNT_SUPPLY_CLOSE_TIME;
        return isOpen || (showTip && ui.refuse(TEXT.huntSupplyDays));
    }
}
