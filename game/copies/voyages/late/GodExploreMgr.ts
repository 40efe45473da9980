import { i64, Ins, MsgRecord, Observer, rec, u32, u8, type InBuffer } from '#core';
import {
    ATTR,
    CARD_KIND,
    CHOICE,
    DynFlag,
    EVT_RECHARGE_COUNTS,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_VOYAGE_INFO,
    EVT_VOYAGES,
    FreeVipMgr,
    GOD_EXPLORE_EXP_MAX,
    GOD_EXPLORE_EXP_NUM,
    GOD_EXPLORE_FREE_TIME,
    GOD_EXPLORE_REFRESH_EMOEY_NUM,
    GOD_EXPLORE_SPEED_EMOEY_NUM,
    GOD_EXPLORE_SPEED_TIME_NUM,
    ITEM,
    s_card,
    s_free_vip,
    s_sys_open_limit,
    SerTimeMgr,
    SYSTEM,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    WEEK_EXPEDITION_QUALITY_SCORE,
    WEEK_OFFER,
    weekOfferPrice,
    WndSweepConfirm,
    ui,
} from '#game';
import { MsgVX3, s_voyage_lev, s_voyage_need, type s_voyage_need_item } from '#late';
import { TEXT } from '#texts';

export class UserVoyageInfo extends MsgRecord({
    nPrivilegeLev: u8,
    /** The privilege level that is paid; its gift waits while `nPrivilegeLev` is lower. */
    nPrivilegeLevFlag: u8,
    nTaskFlag: u8,
    nDailyFreeCnt: u8,
    nExpLev: u8,
    nBuyCnt: u32,
    nTaskCnt: u32,
    nExp: u32,
    nTaskPos1: u32,
    nTaskPos2: u32,
    nTaskPos3: u32,
}) {}

export const VOYAGE_STATE = { finished: 0, offered: 1, exploring: 2 } as const;

/** The share of its experience that each privilege adds to a voyage. */
const EXP_PER_PRIVILEGE = 0.1;

/** Experience that a voyage of this grade and with so many marks brings. */
export function voyageExp({ quality, quality_show: marks }: s_voyage_need_item, privilege: number): number {
    const above = quality - 2,
        index = above > 0 ? 3 * above + 1 + marks : above === 0 ? 1 + marks : marks;
    return Math.round((WEEK_EXPEDITION_QUALITY_SCORE[index] ?? 0) * (1 + EXP_PER_PRIVILEGE * privilege));
}

/** A slot with its task. */
export class VoyaInfo extends MsgRecord({ received: u8, nPos: u8, nTaskId: u32, nTaskTypeId: u32, idCard: i64, nEndTime: i64 }) {
    get IsReceive(): boolean {
        return this.received === 1;
    }

    /** Seconds until it ends. */
    get left(): number {
        return this.nEndTime - SerTimeMgr.Ins.NowRelSec;
    }

    /** One of `VOYAGE_STATE`. */
    getState(): number | undefined {
        if (!this.nTaskId) return VOYAGE_STATE.offered;
        if (!this.IsReceive) return undefined;
        return this.left > 0 ? VOYAGE_STATE.exploring : VOYAGE_STATE.finished;
    }

    get row() {
        return s_voyage_need.Ins.Query(this.nTaskTypeId);
    }

    /** The first free card that is good enough; 0 without one. */
    get onekeyCardId(): number {
        const least = this.row?.sj_quality ?? Infinity;
        const free = Object.values(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary)).find(
            card => card && s_card.Ins.QueryQua(card.TypeID) >= least && !GodExploreMgr.Ins.getCardIdIsExplore(card.ID),
        );
        return free?.ID ?? 0;
    }

    /** Seconds that must be paid for to end it now; none in its last minutes. */
    get paidSeconds(): number {
        return Math.max(0, this.left - GOD_EXPLORE_FREE_TIME);
    }

    /** Premium money that ends it now. */
    get price(): number {
        return Math.ceil(this.paidSeconds / GOD_EXPLORE_SPEED_TIME_NUM) * GOD_EXPLORE_SPEED_EMOEY_NUM;
    }
}

const TASK = rec(VoyaInfo);

/** In which order the states are listed: finished voyages, then the offers or those under way. */
const SORT_STATES: readonly (readonly number[])[] = [
    [0, 1, 2],
    [0, 2, 1],
];

const isOpen = () => s_sys_open_limit.Ins.checkOpen(SYSTEM.exploration);

/** The voyages on which gods are sent for rewards. */
export class GodExploreMgr {
    static get Ins(): GodExploreMgr {
        return Ins(GodExploreMgr);
    }

    static atLogin(): void {
        GodExploreMgr.Ins.askIfOpen();
    }

    private info = new UserVoyageInfo();
    private tasks: VoyaInfo[] | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.info = new UserVoyageInfo();
            this.tasks = null;
        });
        // A new day has free refreshes, and a privilege may have been paid for.
        for (const event of [EVT_SERVER_DAY, EVT_RECHARGE_COUNTS])
            Observer.addEventListener(event, () => isOpen() && MsgVX3.UserVoyageInfoReq().send());
        VQAttrObserver.addEventListener(ATTR.level, () => DynFlag.IsLoginEnd && !this.hasVoyageData && this.askIfOpen());
    }

    private askIfOpen(): void {
        if (!isOpen()) return;
        MsgVX3.UserVoyageInfoReq().send();
        MsgVX3.QueryUserVoyageInfoListReq().send();
    }

    parseUserVoyageInfo(r: InBuffer): void {
        this.info.parse(r);
        Observer.dispatchEvent(EVT_VOYAGE_INFO);
    }

    parseUserVoyageInfoList(r: InBuffer): void {
        this.setTasks(Array.from({ length: r.popUint8() }, () => TASK.read(r)));
    }

    private setTasks(tasks: VoyaInfo[]): void {
        this.tasks = tasks;
        Observer.dispatchEvent(EVT_VOYAGES);
    }

    /** A slot's tasks are gone. */
    updVoyaInfoByPos(slot: number): void {
        this.setTasks((this.tasks ?? []).filter(it => it.nPos !== slot));
    }

    /** A task that runs has changed, or another one is there. */
    updVoyaListByTaskId(r: InBuffer): void {
        const task = TASK.read(r),
            tasks = [...(this.tasks ?? [])],
            known = tasks.findIndex(it => it.nTaskId && it.nTaskId === task.nTaskId);
        tasks.splice(known < 0 ? tasks.length : known, 1, task);
        this.setTasks(tasks);
    }

    /** The award of a task was taken. */
    updGotVoyaList(r: InBuffer): void {
        const id = r.popUint32();
        this.setTasks((this.tasks ?? []).filter(it => it.nTaskId !== id));
    }

    get hasVoyageData(): boolean {
        return !!this.tasks;
    }
    getVoyaInfo(): UserVoyageInfo {
        return this.info;
    }

    getVoyaReceInfoArr(sortType = 0): VoyaInfo[] {
        const place = (task: VoyaInfo) => SORT_STATES[sortType].indexOf(task.getState() ?? -1),
            grade = (task: VoyaInfo) => (task.row ? task.row.quality * 10 + task.row.quality_show : 0);
        return (this.tasks ?? []).sort(
            (a, b) => place(a) - place(b) || (sortType ? b.nEndTime - a.nEndTime : a.nEndTime - b.nEndTime) || grade(b) - grade(a),
        );
    }

    /** A god is on a voyage, or back with an award. */
    get isAnybodyAway(): boolean {
        return !!this.tasks?.some(task => task.nTaskId);
    }
    getCardIdIsExplore(card: number): number {
        return Number(!!this.tasks?.some(task => task.idCard === card));
    }

    private hasState(state: number): boolean {
        return !!this.tasks?.some(task => task.getState() === state);
    }
    get hasOffers(): boolean {
        return this.hasState(VOYAGE_STATE.offered);
    }
    isHaveExplore(): boolean {
        return this.hasState(VOYAGE_STATE.exploring);
    }
    canGot(): boolean {
        return this.hasState(VOYAGE_STATE.finished);
    }
    canReceive(): boolean {
        return this.points >= GOD_EXPLORE_EXP_NUM && !!this.tasks?.some(it => it.getState() === VOYAGE_STATE.offered && it.onekeyCardId);
    }
    canLevUp(): boolean {
        const next = s_voyage_lev.Ins.Query(this.info.nExpLev + 1);
        return !!next && this.info.nExp >= next.exp_need;
    }

    /** New offers would take the place of a task worth keeping. */
    getIsRemind(): number {
        return Number(!!this.tasks?.some(task => task.getState() === VOYAGE_STATE.offered && task.row?.remind));
    }

    // Points

    get points(): number {
        return VQComAttrMgr.Ins.QueryAmount(ITEM.voyagePoints);
    }
    get maxPoints(): number {
        return s_free_vip.Ins.Query(FreeVipMgr.Ins.GetLevel())?.voyage_point_max || GOD_EXPLORE_EXP_MAX;
    }

    /** Asks the player first if these points would pass the cap. */
    checkVoyagePoint(amount: number, goOn: () => void): void {
        if (isOpen() && this.maxPoints <= this.points + amount)
            WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askExceedVoyagePoints), CHOICE.fillVoyages, goOn);
        else goOn();
    }

    // The offer of the week

    get isCheapWeek(): boolean {
        return weekOfferPrice(WEEK_OFFER.voyages) > 0;
    }
    /** Premium money for new offers. */
    get refreshPrice(): number {
        return weekOfferPrice(WEEK_OFFER.voyages) || GOD_EXPLORE_REFRESH_EMOEY_NUM;
    }
}
