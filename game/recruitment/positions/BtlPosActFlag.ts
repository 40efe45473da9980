import { Ins, Observer } from '#core';
import {
    ATTR,
    BTL_POS_ACT_SHOW_LEV,
    BtlPosActMgr,
    BtlPosMgr,
    BUY_GM_POS_OPEN_DAY,
    BUY_PET_POS_OPEN_DAY,
    EVT_CHAPTER_TIMERS,
    EVT_FORMATION,
    EVT_RELOGIN,
    EVT_SERVER_TICK,
    FLAG,
    FlagBase,
    MainCommon,
    POS_KIND,
    type FlagTriggers,
} from '#game';

/** The keys: a position for a pet, or one for a god mercenary. */
export const POSITION_DOT = { pet: 1, godMercenary: 2 } as const;

/** A battle position can be opened early, and the player has not looked at the offer in this login. */
export class BtlPosActFlag extends FlagBase {
    static get Ins(): BtlPosActFlag {
        return Ins(BtlPosActFlag);
    }

    override flagID = FLAG.btlPosAct;

    private readonly onClick = new Set<number>();

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        this.onClick.clear();
    }

    get Pet_Act_Flag(): number {
        return this.Get(POSITION_DOT.pet);
    }

    get GodMer_Act_Flag(): number {
        return this.Get(POSITION_DOT.godMercenary);
    }

    set OnClick(key: number) {
        this.onClick.add(key);
        this.Notify();
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.openPositions], events: [EVT_SERVER_TICK, EVT_CHAPTER_TIMERS, EVT_FORMATION] };
    }

    override UpdateOp(): void {
        const offer = (key: number, kind: number, day: number) =>
            this.Set(!this.onClick.has(key) && MainCommon.CheckOpen(BTL_POS_ACT_SHOW_LEV[kind], day) && this.HasCanBuy(kind), key);
        offer(POSITION_DOT.pet, POS_KIND.pet, BUY_PET_POS_OPEN_DAY);
        offer(POSITION_DOT.godMercenary, POS_KIND.godMercenary, BUY_GM_POS_OPEN_DAY);
    }

    HasCanBuy(kind: number): boolean {
        return !BtlPosMgr.Ins.isAllOpened(kind) && BtlPosMgr.Ins.getPosOpens(kind).some(pos => BtlPosActMgr.Ins.canBuy(kind, pos));
    }
}
