import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    DART_DOUBLE_INFO,
    EVT_BOSS_BUYS,
    EVT_DART,
    EVT_DART_BASE,
    EVT_DART_COUNTS,
    EVT_DART_DUMMIES,
    EVT_DART_LOG,
    EVT_DART_ROB_LIST,
    EVT_RELOGIN,
    getCurHHMM,
    GetDartCircleBossRate,
    getDartOneKeyCost,
    MainCommon,
    MINUTE_MS,
    ownAttr,
    PER_CIRCLE_COST_TIME,
    PER_CIRCLE_WAIT_COST_TIME,
    RandomNumBoth,
    s_activity_instance,
    s_circleboss_rule,
    s_vip_2,
    SerTimeMgr,
    valuesOf,
    VIP_RIGHT,
    VQActivityMapMgr,
    VQTimerMgr,
} from '#game';
import {
    CART,
    DartAmouontInfo,
    DartInfo,
    getActTypeOpnLev,
    getBossBuyCostType,
    getBossCostNum,
    getBossLeftAmount,
    MsgQOLM,
    MsgVX,
    type DartDummyInfo,
    type DartLogInfo,
    type RobDartInfo,
} from '#late';

/** What the player can do with his cart now. */
export const ESCORT = {
    outsideHours: 1,
    noneLeft: 2,
    closed: 3,
    moving: 4,
    atStop: 5,
    idle: 6,
    refreshed: 7,
    arrived: 8,
} as const;
export const ROB = { allowed: 1, outsideHours: 2, noneLeft: 3, closed: 4, noCarts: 5 } as const;
export const REFRESH = { allowed: 1, outsideHours: 2, noneLeft: 3, closed: 4, best: 5 } as const;

const TYPE = ACT_TYPE.shipDart;
const MAP = 5;
const FULL_RATE = 10000;
/** After so many seconds the server is asked again to move a cart that stays where it is. */
const ASK_AGAIN = 3;
const ROB_PAGE = 5;

const now = () => SerTimeMgr.Ins.NowRelSec;

/** The picture of a cart on its way. */
export const getDartRes = (quality: number): string => `mache${'ABCDE'[Math.min(Math.max(quality, 1), 5) - 1]}_01`;

/** The player's escort: his cart, today's counts, and whom he may rob. The server rules; only the time on the road is counted here. */
export class DartInfoMgr {
    static get Ins(): DartInfoMgr {
        return Ins(DartInfoMgr);
    }

    static atLogin(): void {
        const ask = () => MsgQOLM.QueryDartInfos(0, ROB_PAGE - 1).send();
        ask();
        // Outside the hours there are no carts; the first ones must light the dot.
        VQTimerMgr.Ins.Register(() => DartInfoMgr.Ins.getRobState() === ROB.noCarts && ask(), DartInfoMgr.Ins, MINUTE_MS);
    }

    /** The robbery was started from the hub of the timed activities. */
    isQuize = false;
    private dartInfo = new DartInfo();
    private amountInfo = new DartAmouontInfo();
    private robInfos: RobDartInfo[] = [];
    private robTotalNum = 0;
    /** Undefined until the server has answered. */
    private logInfos: DartLogInfo[] | undefined;
    private dartDummyInfos: DartDummyInfo[] = [];
    /** Whether a boss waits at a stop, drawn once for each. */
    private boss = { leg: 0, isThere: false };
    private askedAt = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        this.dartInfo = new DartInfo();
        this.amountInfo = new DartAmouontInfo();
        this.robInfos = [];
        this.logInfos = undefined;
        this.dartDummyInfos = [];
        this.robTotalNum = this.askedAt = 0;
        this.isQuize = false;
    }

    // What the server tells

    parseDartInfo(info: DartInfo): void {
        // A cart that the server leaves at its stop is asked for again only after a while.
        if (info.timestamp !== this.dartInfo.timestamp) this.askedAt = 0;
        this.dartInfo = info;
        Observer.dispatchEvent(EVT_DART);
        Observer.dispatchEvent(EVT_DART_BASE);
    }
    parseAmountInfo(info: DartAmouontInfo): void {
        this.amountInfo = info;
        Observer.dispatchEvent(EVT_DART_COUNTS);
        Observer.dispatchEvent(EVT_BOSS_BUYS);
    }
    parseRobInfos(total: number, carts: RobDartInfo[]): void {
        this.robInfos = carts;
        this.robTotalNum = total;
        Observer.dispatchEvent(EVT_DART_ROB_LIST);
    }
    parseLogInfos(log: DartLogInfo[]): void {
        this.logInfos = log;
        Observer.dispatchEvent(EVT_DART_LOG);
    }
    parseDartDummyInfo(carts: DartDummyInfo[]): void {
        this.dartDummyInfos = carts;
        if (carts.length) Observer.dispatchEvent(EVT_DART_DUMMIES);
    }

    getDartInfo(): DartInfo {
        return this.dartInfo;
    }
    getAmountInfo(): DartAmouontInfo {
        return this.amountInfo;
    }
    getRobInfos(): readonly RobDartInfo[] {
        return this.robInfos;
    }
    /** How many carts there are to rob. */
    getRobTotalNum(): number {
        return this.robTotalNum;
    }
    getLogInfos(): readonly DartLogInfo[] | undefined {
        return this.logInfos;
    }
    getDartDummyInfos(): readonly DartDummyInfo[] {
        return this.dartDummyInfos;
    }

    // The escort

    private get isOpen(): boolean {
        return MainCommon.CheckOpen(getActTypeOpnLev(TYPE));
    }
    isInTime(): boolean {
        return s_activity_instance.Ins.isInTime(TYPE);
    }

    /** One of `ESCORT`. */
    getDartState(): number {
        const { state } = this.dartInfo;
        if (!this.isOpen) return ESCORT.closed;
        if (state === CART.arrived) return ESCORT.arrived;
        // A cart that is on the road when the hours end goes on.
        if (state !== CART.running) {
            if (!this.isInTime()) return ESCORT.outsideHours;
            if (this.amountInfo.leftDartAmont < 1) return ESCORT.noneLeft;
            return state === CART.refreshed ? ESCORT.refreshed : ESCORT.idle;
        }
        if (this.getLeftTime() > 0) return ESCORT.moving;
        this.checkJump();
        return ESCORT.atStop;
    }

    /** The cart goes on at once where no boss waits, else after the time that is left for the fight. */
    private checkJump(): void {
        const { state, timestamp, circleNum } = this.dartInfo;
        if (state !== CART.running) return;
        if (this.boss.leg !== timestamp)
            this.boss = { leg: timestamp, isThere: RandomNumBoth(1, FULL_RATE) <= GetDartCircleBossRate(circleNum + 1) };
        if (this.getLeftTime(this.boss.isThere) > 0 || now() < this.askedAt + ASK_AGAIN) return;
        this.askedAt = now();
        MsgVX.JumpDatrDot().send();
    }

    isDarting(): boolean {
        const state = this.getDartState();
        return state === ESCORT.moving || state === ESCORT.atStop;
    }
    canDart(): boolean {
        return this.getDartState() >= ESCORT.idle;
    }
    canGetAward(): boolean {
        return this.getDartState() === ESCORT.arrived;
    }
    canFight(): boolean {
        return this.getDartState() === ESCORT.atStop;
    }

    /** Seconds until the next stop. @param withWait adds the time for its boss */
    getLeftTime(withWait = false): number {
        const leg = PER_CIRCLE_COST_TIME + (withWait ? PER_CIRCLE_WAIT_COST_TIME : 0);
        return Math.max(0, this.dartInfo.timestamp + leg - now());
    }

    /** The map of the stop that the cart drives to; 0 for none. */
    getCurMapId(): number {
        const first: number = s_circleboss_rule.Ins.GetBegData(this.dartInfo.lev, TYPE)?.[MAP] ?? 0;
        return first && first + this.dartInfo.circleNum;
    }

    /** Twice a day carts bring double. */
    isInDouble(): boolean {
        const time = getCurHHMM();
        return valuesOf(DART_DOUBLE_INFO).some(([begin, end]) => (end < begin ? time >= begin || time < end : time >= begin && time < end));
    }

    // Finishing at once

    getMaxFreeCount(vip = ownAttr(ATTR.vipLevel)): number {
        return s_vip_2.Ins.Query(VIP_RIGHT.escortFinish, vip);
    }
    /** The next VIP level that allows more of this, 0 for none. */
    getNextVipLev(): number {
        return s_vip_2.Ins.GetNextPriVip(VIP_RIGHT.escortFinish, ownAttr(ATTR.vipLevel));
    }
    isDartOneKeyFree(): boolean {
        return (VQActivityMapMgr.Ins.GetActivityItem(TYPE)?.BuyAmount ?? 0) < this.getMaxFreeCount();
    }
    get oneKeyCost(): number {
        const { maxCircleNum, circleNum } = this.dartInfo;
        return this.isDartOneKeyFree() ? 0 : getDartOneKeyCost(maxCircleNum - circleNum);
    }

    // Refreshes and robberies

    private canPay(type: number): boolean {
        return MainCommon.CheckItemNumEx(getBossBuyCostType(type), getBossCostNum(type));
    }

    /** One of `REFRESH`. */
    getRefreshState(): number {
        if (!this.isOpen) return REFRESH.closed;
        if (!this.isInTime()) return REFRESH.outsideHours;
        if (this.dartInfo.is_qua_max) return REFRESH.best;
        return getBossLeftAmount(ACT_TYPE.dartRefresh) < 1 ? REFRESH.noneLeft : REFRESH.allowed;
    }
    canBuyRefresh(): boolean {
        return this.canPay(ACT_TYPE.dartRefresh);
    }

    /** One of `ROB`. */
    getRobState(): number {
        if (!this.isOpen) return ROB.closed;
        if (!this.isInTime()) return ROB.outsideHours;
        if (getBossLeftAmount(ACT_TYPE.dartRob) < 1) return ROB.noneLeft;
        return this.robInfos.length ? ROB.allowed : ROB.noCarts;
    }
    canBuyRob(): boolean {
        return this.canPay(ACT_TYPE.dartRob);
    }
    /** A robbery is proposed to a player who has nothing to escort. */
    canRob(): boolean {
        return !this.isDarting() && !this.canDart() && this.getRobState() === ROB.allowed;
    }

    // What the main screen offers

    isShowDartBtn(): boolean {
        return this.canDart();
    }
    isShowRobBtn(): boolean {
        return this.canRob();
    }
    isShowDartingBtn(): boolean {
        return this.isDarting();
    }
    /** Whether a robbery leads back to the hub of the timed activities. */
    cameFromHub(): boolean {
        return this.isQuize;
    }
}
