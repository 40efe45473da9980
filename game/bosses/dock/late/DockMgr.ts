import { i64, Ins, many, MsgRecord, Observer, rec, row, u16, u32, u8, type InBuffer } from '#core';
import {
    ATTR,
    BitTest,
    BOAT_SAIL_TIME_S,
    CARD_KIND,
    DockItemPromotionBattlePower,
    EVT_DOCK_ONE_KEY_COUNT,
    EVT_DOCK_RETURNED,
    EVT_DOCK_SAILS_LEFT,
    EVT_DOCK_SITE,
    EVT_DOCK_SITE_LOCK,
    EVT_DOCK_VOYAGE,
    EVT_RELOGIN,
    ownAttr,
    s_vip_2,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
    VESSELS_NAVIGATION_ATTR,
    VIP_RIGHT,
    VQCardInfoMgr,
    type Gains,
} from '#game';
import { s_dock_sysytem, type s_dock_sysytem_item } from '#late';
import { TEXT } from '#texts';

export const E_SAIL_STATE = { IDLE: 0, SAILING: 1, AWARD: 2 } as const;
/** Codes by which an update names one value of a site or of the voyage. */
const SITE_UPDATE = { lock: 1, firstCard: 11, lastCard: 14 };
const VOYAGE_UPDATES: Record<number, { field: Exclude<keyof DockState, 'parse' | 'serialize'>; event?: number } | undefined> = {
    1: { field: 'state', event: EVT_DOCK_VOYAGE },
    2: { field: 'leftNum', event: EVT_DOCK_SAILS_LEFT },
    3: { field: 'buyNum' },
    4: { field: 'sailTime' },
    5: { field: 'bp', event: EVT_DOCK_VOYAGE },
    6: { field: 'bpRate', event: EVT_DOCK_VOYAGE },
    7: { field: 'pid', event: EVT_DOCK_VOYAGE },
    8: { field: 'mOneKeyCompleteCount', event: EVT_DOCK_ONE_KEY_COUNT },
};

const powerOf = (card: number) => VQCardInfoMgr.Ins.GetCardInfoById(card)?.GetTotalPoint() ?? 0;

/** A boat with its crew, one card on each open position. */
export class DockSite extends MsgRecord({
    sitePos: u8,
    /** A bit for each open position. */
    lockFlag: u8,
    cardPos: row(VESSELS_NAVIGATION_ATTR, i64),
}) {
    SetCard(position: number, card: number): void {
        this.cardPos[position] = card;
    }
    get CardBp(): number {
        return this.cardPos.reduce((sum, card) => sum + powerOf(card), 0);
    }
    IsOpen(position: number): boolean {
        return BitTest(this.lockFlag, position);
    }
    IsWork(card: number): boolean {
        return this.cardPos.includes(card);
    }
    GetCardByPos(position: number): number {
        return this.cardPos[position] ?? 0;
    }
    get HasCrew(): boolean {
        return this.cardPos.some(Boolean);
    }
}

/** The voyage of all boats together. */
export class DockState extends MsgRecord({
    /** One of `E_SAIL_STATE`. */
    state: u8,
    leftNum: u8,
    sailTime: i64,
    bp: i64,
    /** In per cent. */
    bpRate: u16,
    pid: u32,
    buyNum: u8,
    mOneKeyCompleteCount: u8,
}) {}

/** The dock's boats, their crews of god mercenaries, and their voyage. */
export class DockMgr {
    static get Ins(): DockMgr {
        return Ins(DockMgr);
    }

    private readonly infoObj = new Map<number, DockSite>();
    private sailState: DockState | null = null;
    /** What the last voyage has brought. */
    mBackItemInfo: Gains = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.infoObj.clear();
            this.sailState = null;
        });
    }

    // What the server tells

    SetBoatInfo(r: InBuffer): void {
        for (const site of many(u8, rec(DockSite)).read(r)) this.infoObj.set(site.sitePos, site);
    }

    UodBoatInfo(sitePos: number, code: number, value: number): void {
        const site = this.infoObj.get(sitePos);
        if (!site || !code) return;
        if (code === SITE_UPDATE.lock) {
            site.lockFlag = value;
            Observer.dispatchEvent(EVT_DOCK_SITE_LOCK);
        } else if (code >= SITE_UPDATE.firstCard && code <= SITE_UPDATE.lastCard) site.SetCard(code - SITE_UPDATE.firstCard, value);
        Observer.dispatchEvent(EVT_DOCK_SITE);
    }

    SetSaiInfo(r: InBuffer): void {
        this.sailState = rec(DockState).read(r);
    }

    UpdSailInfo(code: number, value: number): void {
        const { field, event } = VOYAGE_UPDATES[code] ?? {};
        this.sailState ??= new DockState();
        if (field) this.sailState[field] = value;
        if (event) Observer.dispatchEvent(event);
    }

    onOneKeyCompleteRet(r: InBuffer): void {
        if (r.popUint8()) UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.dockTasksFinished);
        else ui.refuse(TEXT.dockTasksFinishFailed);
    }

    setBackItemInfo(gains: Gains): void {
        this.mBackItemInfo = gains;
        Observer.dispatchEvent(EVT_DOCK_RETURNED);
    }

    // The voyage

    /** Tier 1 sails without an item; each further one with the next. */
    private boostAt(tier: number): [item: number, percent: number] {
        const [item = 0, percent = 0] = Object.entries(DockItemPromotionBattlePower)[tier - 2] ?? [];
        return [Number(item), percent ?? 0];
    }
    GetSailCostItem(tier: number): number {
        return this.boostAt(tier)[0];
    }
    /** In per cent of the crew's power. */
    GetSailRate(tier: number): number {
        return 100 + this.boostAt(tier)[1];
    }
    /** The tier of the running voyage. */
    get CostOrder(): number {
        if (this.CanSail) return 1;
        const boosts = Object.values(DockItemPromotionBattlePower);
        return Math.max(1, boosts.indexOf(this.sailState!.bpRate - 100) + 2);
    }

    get SailState(): number {
        return this.sailState?.state ?? E_SAIL_STATE.IDLE;
    }
    get CanSail(): boolean {
        return this.SailState === E_SAIL_STATE.IDLE;
    }
    get CanGetAward(): boolean {
        return this.SailState === E_SAIL_STATE.AWARD;
    }
    /** In seconds. */
    get SailLeftTime(): number {
        if (this.SailState !== E_SAIL_STATE.SAILING) return 0;
        return Math.trunc(this.sailState!.sailTime + BOAT_SAIL_TIME_S - SerTimeMgr.Ins.NowRelSec);
    }
    get SailNum(): number {
        return this.sailState?.leftNum ?? 0;
    }
    get BuyNum(): number {
        return this.sailState?.buyNum ?? 0;
    }
    get SailBp(): number {
        return this.CanSail ? [...this.infoObj.values()].reduce((sum, site) => sum + site.CardBp, 0) : this.sailState!.bp;
    }
    get SailBpRate(): number {
        return this.CanSail ? 1 : this.sailState!.bpRate;
    }
    get SailPid(): number {
        return this.sailState?.pid || 1;
    }
    get mLeftOneKeyCompleteTimes(): number {
        const most = s_vip_2.Ins.Query(VIP_RIGHT.dockAtOnce, ownAttr(ATTR.vipLevel)) || 0;
        return this.sailState ? most - this.sailState.mOneKeyCompleteCount : 0;
    }

    // Crews

    get dockSiteInfoObj(): ReadonlyMap<number, DockSite> {
        return this.infoObj;
    }
    IsWork(card: number): boolean {
        return [...this.infoObj.values()].some(site => site.IsWork(card));
    }
    /** @param position from 0 */
    IsOpen(site: number, position: number): boolean {
        return !!this.infoObj.get(site)?.IsOpen(position);
    }
    GetCardByPos(site: number, position: number): number {
        return this.infoObj.get(site)?.GetCardByPos(position) ?? 0;
    }
    get HasCrew(): boolean {
        return [...this.infoObj.values()].some(site => site.HasCrew);
    }

    /** The strongest first. */
    readonly SortBoat = (a: number, b: number): number => {
        const cards = VQCardInfoMgr.Ins;
        return cards.GetCardInfoById(a) && cards.GetCardInfoById(b) ? powerOf(b) - powerOf(a) : 0;
    };

    /** Cards for a position: the one that stands there, then all that are free. */
    GetBoatCardArr(site: number, position: number): number[] {
        const present = this.GetCardByPos(site, position),
            free = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary)
                .map(card => card.ID)
                .filter(card => !this.IsWork(card))
                .sort(this.SortBoat);
        return present ? [present, ...free] : free;
    }

    // Positions are bought in a fixed order

    getBuyPosData(showTip = false): s_dock_sysytem_item | null {
        const [next] = s_dock_sysytem.Ins.getAllArrByOrder(true);
        if (next) return s_dock_sysytem.Ins.Query(next[0] as number)!;
        if (showTip) ui.refuse(TEXT.allBerthsOpen);
        return null;
    }
    canBuyNewPos(showTip = false): boolean {
        return !!this.getBuyPosData(showTip);
    }
    /** @param position from 0 */
    isReadyForOpen(boat: number, position: number, showTip = false): boolean {
        const next = this.getBuyPosData(showTip),
            isNext = next?.boat_id === boat && next.boat_pos === position + 1;
        if (next && !isNext && showTip) ui.refuse(TEXT.openBerthsInTurn);
        return isNext;
    }
}
