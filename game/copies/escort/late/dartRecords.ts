import { i64, MsgRecord, rec, reply, str, u16, u32, u8 } from '#core';
import { _MAX_NAMESIZE, DART_REFRESH_DFT_VAL, DART_DFT_VAL, DART_LEV_MONEY_INFO, DART_ROB_DFT_VAL, getDartCircleNum, ui } from '#game';
import { DartInfoMgr } from '#late';
import { TEXT } from '#texts';

export const DART_MIN_QUA = 1,
    DART_MAX_QUA = 5;
/** States of the record that the server sends. */
export const CART = { idle: 0, running: 1, refreshed: 2, arrived: 4 } as const;

/** What a cart of a quality brings at a team level; nothing below the first level. */
export function getDartMoney(level: number, quality: number): number {
    const from = Object.keys(DART_LEV_MONEY_INFO).findLast(it => Number(it) <= level),
        row = from ? DART_LEV_MONEY_INFO[Number(from)]! : [0];
    return row[Math.min(Math.max(quality - 1, 0), row.length - 1)];
}

/** The player's cart. */
export class DartInfo extends MsgRecord({
    qua: u8,
    money: u32,
    /** The road's stops depend on this level. */
    lev: u32,
    /** Stops that the cart has passed. */
    circleNum: u8,
    /** When the cart left the last stop, in seconds. */
    timestamp: i64,
    /** One of `CART`. */
    state: u8,
    robbedAmount: u8,
    robbedMoney: u32,
    /** What the best carts carry beside money; 0 for nothing. */
    u32ItemType: u32,
    i64ItemNum: i64,
}) {
    override qua = DART_MIN_QUA;

    get maxCircleNum(): number {
        return getDartCircleNum(this.qua);
    }
    get is_qua_max(): boolean {
        return this.qua >= DART_MAX_QUA;
    }
    isFighted(stop: number): boolean {
        return this.circleNum >= stop;
    }
}

/** Another player's cart that may be robbed. */
export class RobDartInfo extends MsgRecord({
    idUser: i64,
    pName: str(_MAX_NAMESIZE),
    lev: u16,
    power: i64,
    qua: u8,
    money: i64,
    circleNum: u8,
    dartId: u32,
    familyName: str(_MAX_NAMESIZE),
    u32ItemType: u32,
    i64ItemNum: i64,
}) {
    get show_family_name(): string {
        return this.familyName || ui.text(TEXT.noneYet);
    }
}

/** An attack on one of the player's carts. */
export class DartLogInfo extends MsgRecord({
    idUser: i64,
    atkName: str(_MAX_NAMESIZE),
    qua: u8,
    lostMoney: i64,
    u32ItemType: u32,
    i64ItemNum: i64,
    timestamp: i64,
}) {
    /** The cart was defended. */
    get isWin(): boolean {
        return this.lostMoney <= 0;
    }
}

/** What is left of today's escorts, robberies and refreshes, and what was bought. */
export class DartAmouontInfo extends MsgRecord({
    leftDartAmont: u8,
    leftFreeRefreshAmount: u8,
    leftBuyRefreshAmount: u32,
    buyedRefreshAmount: u32,
    leftRobAmount: u32,
    buyedRobAmount: u32,
    buyShipTimes: u8,
}) {
    override leftDartAmont = DART_DFT_VAL;
    override leftFreeRefreshAmount = DART_REFRESH_DFT_VAL;
    override leftRobAmount = DART_ROB_DFT_VAL;
}

/** A cart that only drives along with the player's own. */
export class DartDummyInfo extends MsgRecord({ idPlayer: i64, qua: u8 }) {}

/** What the player does with his cart is answered by its new state and the counts. */
export const escortReply = () =>
    reply([rec(DartInfo), rec(DartAmouontInfo)], (cart, counts) => {
        DartInfoMgr.Ins.parseDartInfo(cart);
        DartInfoMgr.Ins.parseAmountInfo(counts);
    });
