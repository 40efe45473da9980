import { Ins } from '#core';
import {
    askToPay,
    ATTR,
    BsnsSerInfoMgr,
    BTL_POS_ACT_GIFT,
    BTL_POS_ACT_SHOW_LEV,
    BtlPosMgr,
    ChapterTaskMgr,
    ITEM,
    MainCommon,
    MsgML,
    NumToChNum,
    PET_BTL_POS_INFO,
    POS_KIND,
    VQAttrObserver,
    VQComAttrMgr,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** State of the offer to open a position early. */
export const POS_OFFER = { none: 0, ready: 1, over: 2, lowLevel: 3, notNext: 4, opened: 5, noMoney: 6 } as const;

/** The offer to open the next battle position early, for premium money. */
export class BtlPosActMgr {
    static get Ins(): BtlPosActMgr {
        return Ins(BtlPosActMgr);
    }

    constructor() {
        VQAttrObserver.addEventListener(ATTR.level, this.initActInfo, this);
    }

    getInfo(pos: number) {
        return PET_BTL_POS_INFO[pos];
    }

    /** Offers don't end. */
    getLftTime(_kind: number, _pos: number): number {
        return 1;
    }

    isShow(kind: number, _unused = false, showTip = false): boolean {
        return MainCommon.CheckOpen(BTL_POS_ACT_SHOW_LEV[kind], 1, showTip) && !BtlPosMgr.Ins.isAllOpened(kind);
    }

    /** The pets' own position opens with the first pet: what is sold is their gift. */
    isPetGiftOnSale(): boolean {
        return MainCommon.CheckTeamLev(BTL_POS_ACT_SHOW_LEV[POS_KIND.pet]!) && BsnsSerInfoMgr.Ins.canShowAct(BTL_POS_ACT_GIFT);
    }

    getBuyState(kind: number, pos: number): number {
        const positions = BtlPosMgr.Ins;
        if (!positions.getPosOpens(kind).includes(pos)) return POS_OFFER.none;
        if (positions.isOpened(pos)) return POS_OFFER.opened;
        if (pos !== positions.getNextPos(kind)) return POS_OFFER.notNext;
        const [buyLevel, , , price] = this.getInfo(pos)!;
        if (!MainCommon.CheckOpen(buyLevel)) return POS_OFFER.lowLevel;
        if (this.getLftTime(kind, pos) <= 0) return POS_OFFER.over;
        return VQComAttrMgr.Ins.QueryAmount(ITEM.premiumMoney) < price ? POS_OFFER.noMoney : POS_OFFER.ready;
    }

    checkBuyState(kind: number, pos: number, showTip = false): boolean {
        const state = this.getBuyState(kind, pos);
        if (showTip && state === POS_OFFER.noMoney) MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, this.getInfo(pos)![3]);
        if (showTip && state === POS_OFFER.lowLevel) ui.refuse(TEXT.unlocksAtLevel, this.getInfo(pos)![0]);
        if (showTip && state === POS_OFFER.notNext) ui.refuse(TEXT.unlockEarlierPlaceFirst);
        return state === POS_OFFER.ready;
    }

    canBuy(kind: number, pos: number): boolean {
        const state = this.getBuyState(kind, pos);
        return state === POS_OFFER.ready || state === POS_OFFER.noMoney;
    }

    /** Asks whether to open the next position for its price. */
    offerNext(kind: number): void {
        const pos = BtlPosMgr.Ins.getNextPos(kind);
        if (!this.checkBuyState(kind, pos, true)) return;
        const [, , , price, packageId] = this.getInfo(pos)!,
            place = NumToChNum(BtlPosMgr.Ins.getIndexByPos(kind, pos));
        askToPay(
            () => (this.canBuy(kind, pos) ? ui.text(TEXT.askOpenPositionEarly, price, place) : ''),
            () => this.checkBuyState(kind, pos, true) && MsgML.createByGoodItem(packageId, 1).send(),
        );
    }

    isShowBtn(kind: number, pos: number): boolean {
        const state = this.getBuyState(kind, pos);
        return state !== POS_OFFER.none && state !== POS_OFFER.over;
    }

    /** Asks when the player reached the levels at which the offers begin. */
    initActInfo(): void {
        const closed = Object.keys(PET_BTL_POS_INFO)
            .map(Number)
            .filter(pos => !BtlPosMgr.Ins.isOpened(pos));
        for (const level of new Set(closed.map(pos => this.getInfo(pos)![0])))
            if (MainCommon.CheckOpen(level)) ChapterTaskMgr.Ins.queryTaskInfoBase(level, 1);
    }
}
