import { Ins } from '#core';
import {
    ATTR,
    BitTest,
    CARD_IN_BATTLE,
    GM_POS_SORT,
    MainCommon,
    ownAttr,
    PET_BTL_POS_INFO,
    PET_POS,
    PET_POS_CHECK_LEV_FORM_TYPES,
    PET_POS_MAX_WAIT_NUM,
    POS_KIND,
    POS_STATE,
    positionOpenLevel,
    s_team,
    TimerSet,
    VQCardInfoMgr,
    WAIT_POS_PET_OPEN_LEV,
    type CardInfo,
} from '#game';

const stateOf = (card: CardInfo | null) => (card ? POS_STATE.taken : POS_STATE.empty);

/** The battle positions of the player's cards. `kind` is one of `POS_KIND`. */
export class BtlPosMgr {
    static get Ins(): BtlPosMgr {
        return Ins(BtlPosMgr);
    }

    /** By kind: the positions in the order in which they open, and those of them that can be bought early. */
    private readonly posArrS: readonly (readonly number[])[] = [
        [PET_POS],
        [...GM_POS_SORT].sort((a, b) => positionOpenLevel(a) - positionOpenLevel(b) || a - b),
    ];
    private readonly posArrNeedBuy = this.posArrS.map(all => all.filter(pos => PET_BTL_POS_INFO[pos]));
    /** By kind: timers for the time left of the offer. Offers don't end, so they fire no event. */
    readonly TM: readonly (TimerSet & { param?: string })[] = [new TimerSet(500), new TimerSet(500)];

    getAllPosArr(kind: number): readonly number[] {
        return this.posArrS[kind] ?? [];
    }

    getPosOpens(kind: number): readonly number[] {
        return this.posArrNeedBuy[kind] ?? [];
    }

    getOpenFlag(): number {
        return ownAttr(ATTR.openPositions);
    }

    getBuyFlag(): number {
        return ownAttr(ATTR.boughtPositions);
    }

    isOpened(pos: number): boolean {
        return !!BitTest(this.getOpenFlag(), pos);
    }

    isBought(pos: number): boolean {
        return this.isOpened(pos);
    }

    /** Open positions before the first closed one. */
    getOpenedCount(kind: number): number {
        const all = this.getAllPosArr(kind),
            next = this.getNextPos(kind);
        return next ? all.indexOf(next) : all.length;
    }

    /** Wait positions that the team level has opened. */
    getMaxBattleNum(): number {
        return WAIT_POS_PET_OPEN_LEV.filter(level => level <= ownAttr(ATTR.level)).length;
    }

    /** 0 when all are open. */
    getNextPos(kind: number): number {
        return this.getAllPosArr(kind).find(pos => !this.isOpened(pos)) ?? 0;
    }

    getNextBuyPos(kind: number): number {
        return this.getNextPos(kind);
    }

    isAllOpened(kind: number): boolean {
        return !this.getNextPos(kind);
    }

    /** The number by which the player knows a position: the free one is the first. */
    getIndexByPos(kind: number, pos: number): number {
        return this.getPosOpens(kind).indexOf(pos) + 2;
    }

    getNextIndex(kind: number): number {
        return this.getIndexByPos(kind, this.getNextPos(kind));
    }

    getNextBuyIndex(kind: number): number {
        return this.getNextIndex(kind);
    }

    /** 6 in battle, 1 to 5 waiting, 0 at rest. */
    getBtlState(card: CardInfo | null | undefined): number {
        if (!card?.ID) return 0;
        return VQCardInfoMgr.Ins.GetBattlePosIndex(card.ID) ? CARD_IN_BATTLE : VQCardInfoMgr.Ins.GetBattleWaitPos(card.ID);
    }

    isInBtl(card: CardInfo | null | undefined): boolean {
        return this.getBtlState(card) !== 0;
    }

    getBtlPosState(pos: number): number {
        if (!pos) return POS_STATE.none;
        const isUsable = this.isOpened(pos) || positionOpenLevel(pos) <= ownAttr(ATTR.level);
        return isUsable ? stateOf(VQCardInfoMgr.Ins.GetCardByBattlePos(pos)) : POS_STATE.locked;
    }

    getBtlFlag(pos: number): boolean {
        return this.getBtlPosState(pos) === POS_STATE.empty;
    }

    getWaitPosState(pos: number): number {
        if (!pos) return POS_STATE.none;
        const isUsable = MainCommon.CheckOpen(s_team.Ins.GetMinLevByWaitPetPosNum(pos));
        return isUsable ? stateOf(VQCardInfoMgr.Ins.GetWaitCardByBattlePos(pos)) : POS_STATE.locked;
    }

    getWaitFlag(pos: number): boolean {
        return this.getWaitPosState(pos) === POS_STATE.empty;
    }

    getPosType(pos: number): number {
        return pos === PET_POS ? POS_KIND.pet : POS_KIND.godMercenary;
    }

    hasOpenNewPos(kind: number = POS_KIND.godMercenary): boolean {
        const [first] = this.getPosOpens(kind);
        return !!first && this.isOpened(first);
    }

    /** The score of all cards on a kind's positions. */
    getTotalPoint(kind: number): number {
        return this.getAllPosArr(kind).reduce((sum, pos) => sum + (VQCardInfoMgr.Ins.GetCardByBattlePos(pos)?.GetTotalPoint() ?? 0), 0);
    }

    getMaxWaitPetNum(formType: number): number {
        return PET_POS_CHECK_LEV_FORM_TYPES.has(formType) ? this.getMaxBattleNum() : PET_POS_MAX_WAIT_NUM;
    }

    getMaxPetNum(formType: number): number {
        return this.getMaxWaitPetNum(formType) + 1;
    }
}
