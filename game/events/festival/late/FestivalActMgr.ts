import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    EVT_FESTIVAL_PRIZES,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    FEST_ACT_LOTTERY_GIFTS,
    FEST_ACT_LOTTERY_GRAND_POS,
    FESTIVAL_TAB,
    s_gift,
    SHOP,
    VQShopMgr,
} from '#game';
import { MsgVX3 } from '#late';

/** The activities and shops that make up a festival. */
export const FESTIVAL = {
    login: ACTIVITY.festivalLogin,
    main: ACTIVITY.festival,
    recharges: [11004, 11005, 11006],
    exchange: 167,
    points: 168,
    exchange2: 169,
    points2: 170,
    discounts: SHOP.festivalSale,
    /** The festival's draw among the general lotteries. */
    lottery: 2,
} as const;

/** What the festival's fights drop, to be exchanged. */
export const COLLECT_ITEMS = [14500002, 14500003, 14500004, 14500006, 14500007, 14500008];

interface LOTTERY_SHOW_ITEM {
    itemType: number;
    /** From 1. */
    pos: number;
    num: number;
}

/** What of the festival runs, and the prizes of its draw. */
export class FestivalActMgr {
    static get Ins(): FestivalActMgr {
        return Ins(FestivalActMgr);
    }

    /** Empty until the server has named the grand prize of the day. */
    private _lotteryItemArr: LOTTERY_SHOW_ITEM[] = [];
    private lotteryItemgiftID = 0;

    constructor() {
        for (const event of [EVT_SERVER_DAY, EVT_RELOGIN]) Observer.addEventListener(event, this.clearObj, this);
    }

    clearObj(): void {
        this._lotteryItemArr = [];
        this.lotteryItemgiftID = 0;
        Observer.dispatchEvent(EVT_FESTIVAL_PRIZES);
    }

    /** @param tab of `FESTIVAL_TAB` */
    isActValid(tab: number): boolean {
        const runs = (type: number) => BsnsSerInfoMgr.Ins.IsValid(type),
            isOpen = (shop: number) => VQShopMgr.Ins.IsOpen(shop);
        switch (tab) {
            case FESTIVAL_TAB.login:
                return runs(FESTIVAL.login);
            case FESTIVAL_TAB.recharge:
                return runs(FESTIVAL.recharges[0]);
            case FESTIVAL_TAB.exchange:
                return isOpen(FESTIVAL.exchange);
            case FESTIVAL_TAB.points:
                return isOpen(FESTIVAL.points);
            case FESTIVAL_TAB.exchange2:
                return isOpen(FESTIVAL.exchange2);
            case FESTIVAL_TAB.points2:
                return isOpen(FESTIVAL.points2);
            case FESTIVAL_TAB.sale:
                return isOpen(FESTIVAL.discounts);
            case FESTIVAL_TAB.index:
            case FESTIVAL_TAB.lottery:
            case FESTIVAL_TAB.drawRank:
            case FESTIVAL_TAB.rechargeTimes:
                return runs(FESTIVAL.main);
            default:
                return false;
        }
    }

    /** Seconds. @param kind 1 and 5 the festival itself, 3 the daily recharge, else the login gifts */
    getActLeftTime(kind = 0): number {
        const type = kind === 1 || kind === 5 ? FESTIVAL.main : kind === 3 ? FESTIVAL.recharges[0] : FESTIVAL.login;
        return BsnsSerInfoMgr.Ins.GetLeftTime(type);
    }

    getCollectItems(): number[] {
        return COLLECT_ITEMS;
    }

    /** Asks for the grand prize of the day, and shows the last one meanwhile. */
    getLotteryItemArr(): readonly LOTTERY_SHOW_ITEM[] {
        if (this._lotteryItemArr.length) return this._lotteryItemArr;
        MsgVX3.msgvx3GetTreasureBigPackageidReq().send();
        return FEST_ACT_LOTTERY_GIFTS;
    }

    setLotteryItemArr(giftId: number): void {
        const prize = s_gift.Ins.QueryImmFirst(giftId),
            grand = FEST_ACT_LOTTERY_GIFTS.find(it => it.pos === FEST_ACT_LOTTERY_GRAND_POS)!;
        if (!prize || giftId === this.lotteryItemgiftID) return;
        this.lotteryItemgiftID = giftId;
        grand.itemType = prize.itemtype;
        grand.num = prize.item_data;
        this._lotteryItemArr = [...FEST_ACT_LOTTERY_GIFTS];
        Observer.dispatchEvent(EVT_FESTIVAL_PRIZES);
    }
}
