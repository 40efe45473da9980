import { Ins, Observer } from '#core';
import {
    ACTID2ACTTYPE,
    ACTIVITY,
    ACTIVITY_STATE,
    ActivityObserver,
    BsnsSerInfoMgrBase,
    bus_list_ser,
    DAY_SECONDS,
    EVT_ACTIVITY_INFO,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    isBetween,
    LEVEL_FUNDS,
    MainCommon,
    MERGE_CARD_GOALS,
    MsgH5,
    OPEN_DAY_SERVER_WAR,
    OPEN_DAY_SERVER_WAR_WEED_DAY,
    OpenSerTimeLeft,
    s_rmbpackage_lev,
    s_sys_open_limit,
    SerTimeMgr,
    SYSTEM,
    valuesOf,
    type BsnsSerInfoItem,
    type Dic,
} from '#game';

/** Days of the server-opening events. */
const EIGHT_DAYS = 8;
const WEEK_DAYS = 7;

/** The registry of the activities that the game server announces, and the days since it was opened and merged. */
export class BsnsSerInfoMgr extends BsnsSerInfoMgrBase {
    static get Ins(): BsnsSerInfoMgr {
        return Ins(BsnsSerInfoMgr);
    }

    /** Today, from 1 on the day on which the server was opened (merged); 0 until the server has told it. */
    OpenDay = 0;
    MixDay = 0;
    /** The day on which these were true. */
    private countedOn = 0;
    /** Level funds in the order in which they are offered. */
    readonly levFundTypes = LEVEL_FUNDS;
    /** Places of the current open-server ranking. */
    actNum = 0;
    /** Red dots that are set from outside. */
    private readonly flags: Dic<boolean> = {};

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        // before all others, since they ask for the day
        Observer.addEventListener(EVT_SERVER_DAY, this.onServerDay, this, false, 1);
    }

    private onRelogin(): void {
        this.OpenDay = this.MixDay = 0;
        this.ClearCacheInfo();
    }

    setDays(openDay: number, mixDay: number): void {
        const passed = openDay - this.OpenDay;
        // At midnight the server may tell its new day a moment before our clock has come to it.
        const follows = this.OpenDay > 0 && (passed === 0 || passed === 1);
        this.countedOn = follows ? this.countedOn + passed : SerTimeMgr.Ins.ServerDate.dayNumber;
        this.OpenDay = openDay;
        this.MixDay = mixDay;
    }

    /** Several midnights may have passed while nobody saw the page. */
    private onServerDay(): void {
        const passed = SerTimeMgr.Ins.ServerDate.dayNumber - this.countedOn;
        this.setDays(this.OpenDay > 0 ? this.OpenDay + passed : 0, this.MixDay > 0 ? this.MixDay + passed : 0);
        this.ClearCacheInfo();
    }

    get OpenEight(): boolean {
        return this.OpenDay > 0 && this.OpenDay <= EIGHT_DAYS;
    }
    get isOverEDay(): boolean {
        return this.OpenDay > EIGHT_DAYS;
    }
    get isOverTwelfthDay(): boolean {
        return this.OpenDay > 12;
    }
    get isOver14Day(): boolean {
        return this.OpenDay > 14;
    }
    get isOverTwentyFourthDay(): boolean {
        return this.OpenDay > 24;
    }

    /** The first day on which the server sees the wars: a week's Tuesday or, once their opening day is over, the Monday before. */
    get firstWarDay(): number {
        const weekday = SerTimeMgr.Ins.ServerDate.getDay() + OPEN_DAY_SERVER_WAR - this.OpenDay,
            untilTuesday = (((OPEN_DAY_SERVER_WAR_WEED_DAY - weekday) % WEEK_DAYS) + WEEK_DAYS) % WEEK_DAYS;
        return OPEN_DAY_SERVER_WAR + (untilTuesday > 1 ? untilTuesday - 1 : untilTuesday);
    }

    // Steps

    GetItem(type: number, index = 0): BsnsSerInfoItem | undefined {
        return this.GetInfo(type)?.vecItem[index];
    }

    /** The step that the player's next tap concerns. */
    GetFirstGetItem(type: number): BsnsSerInfoItem | undefined {
        const info = this.GetInfo(type);
        return info?.vecItem[info.FirstGet];
    }

    GetFirstGetIndex(type: number): number {
        return this.GetInfo(type)?.FirstGet ?? -1;
    }

    GetItemNum(type: number): number {
        return this.GetInfo(type)?.vecItem.length ?? 0;
    }

    GetMaxPrg(type: number): number {
        return this.GetFirstGetItem(type)?.maxPrg1 ?? 0;
    }

    /** True when a step can be claimed; asked with the id of a step, only that one. */
    IsCanGet(typeOrStep: number): boolean {
        const info = this.GetInfo(typeOrStep);
        if (info) return info.vecItem.some(it => it.canGet && !it.lacksShare);
        return !!this.GetInfo(ACTID2ACTTYPE(typeOrStep))?.vecItem.find(it => it.id === typeOrStep)?.canGet;
    }

    canGetItem(type: number): boolean {
        return this.IsCanGet(type);
    }

    /** Every step from an index on is claimed. */
    hasAllGot(type: number, first = 0): boolean {
        const steps = this.GetInfo(type)?.vecItem;
        return !!steps && steps.length > first && steps.slice(first).every(it => it.hasGet);
    }

    isAllGot(type: number): boolean {
        return this.hasAllGot(type);
    }

    AskGetAward(step: BsnsSerInfoItem): void {
        MsgH5.CreateActGetReq(step.id, 0).send();
    }

    /** Order of steps in lists: to claim, in progress, claimed; then by what they take. */
    sortDoneDesc(a: BsnsSerInfoItem, b: BsnsSerInfoItem): number {
        const state = (it: BsnsSerInfoItem) => (it.canGet ? 0 : it.hasGet ? 2 : 1);
        const price = (it: BsnsSerInfoItem) => s_rmbpackage_lev.Ins.GetActEmoney(ACTID2ACTTYPE(it.id));
        return Math.sign(state(a) - state(b) || a.maxPrg2 - b.maxPrg2 || a.maxPrg1 - b.maxPrg1 || price(a) - price(b));
    }

    /** Progress that the steps of a type share, whichever activity holds them. */
    updGroup(type: number, value: number): void {
        const tab = isBetween(type, ACTIVITY.firstTier, ACTIVITY.lastTier);
        const steps = this.GetInfo(tab ? type : this.findInfo(type))?.vecItem.filter(it => tab || ACTID2ACTTYPE(it.id) === type);
        if (!steps?.length) return;
        for (const step of steps) step.extPrg = value;
        Observer.dispatchEvent(EVT_ACTIVITY_INFO);
        ActivityObserver.dispatchEvent(type);
    }

    /** The activity that holds the steps of a type, 0 for none. */
    findInfo(type: number): number {
        const found = Object.entries(this.DicActInfo).find(([, info]) => info!.vecItem.some(it => ACTID2ACTTYPE(it.id) === type));
        return found ? Number(found[0]) : 0;
    }

    // Red dots and entries of the main screen

    SetFlag(type: number, on: boolean): void {
        this.flags[type] = on;
    }

    GetFlag(type: number): boolean {
        return this.flags[type] ?? (this.IsValid(type) && (this.IsCanGet(type) || this.hasNewVersion(type)));
    }

    canShowAct(type: number): boolean {
        return this.IsValid(type) && this.GetStatus(type) !== ACTIVITY_STATE.claimed;
    }

    /** An icon for several activities: it shows from the first reached step on, for some days or until all is claimed. */
    mainShowIcon(types: number[]): boolean {
        let reached = false;
        for (const type of types) {
            const info = this.GetInfo(type);
            if (!info?.vecItem.length) return false;
            for (const step of info.vecItem) {
                if (step.curPrg1 < step.maxPrg1) return reached && DAY_SECONDS * step.maxPrg3 > SerTimeMgr.Ins.NowRelSec - info.startTime;
                reached = true;
            }
            if (info.vecItem.some(it => !it.hasGet) && this.GetLeftTime(type) > 0) return true;
        }
        return false;
    }

    /** Image of the main screen's event button; the empty text leaves it as it is. */
    get mainCityOpenActImg(): string {
        return '';
    }

    // Level funds

    canShowLevFundAct(showTips = false): boolean {
        return (
            s_sys_open_limit.Ins.checkOpen(SYSTEM.levelFund, showTips) &&
            this.levFundTypes.some(type => this.isFundOpen(type, last => !last.hasGet))
        );
    }

    /** The first fund that has not been bought. */
    getRecommendLevFundAct(showTips = false): number | undefined {
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.levelFund, showTips)) return undefined;
        return this.levFundTypes.find(type => this.isFundOpen(type, last => !(last.curPrg2 > 0)));
    }

    private isFundOpen(type: number, isLeft: (last: BsnsSerInfoItem) => boolean): boolean {
        const steps = this.GetInfo(type)?.vecItem;
        return (
            !!steps?.length && this.GetLeftTime(type) > 0 && MainCommon.CheckTeamLev(steps[0].maxPrg3) && isLeft(steps[steps.length - 1])
        );
    }

    // Which of several activities runs

    /** The second investment fund follows the first. */
    GetInvestAType(): number {
        const first = ACTIVITY.investmentFund,
            second = ACTIVITY.secondInvestmentFund;
        return this.IsValid(second) && (!this.IsValid(first) || this.hasAllGot(first)) ? second : first;
    }

    GetOneOrTenAType(): number {
        for (let type: number = ACTIVITY.firstOneStepRecharge; type <= ACTIVITY.lastOneStepRecharge; type++)
            if (this.IsValid(type)) return type;
        return ACTIVITY.firstOneStepRecharge;
    }

    /** Day whose picture the one-step recharge shows; there are seven. */
    GetExpDay(_type: number): number {
        return Math.max(1, Math.min(this.OpenDay, 7));
    }

    /** The ranking of one card type that runs after a merge, 0 for none. */
    getCurMixUpAct(): number {
        const order = this.MixOrder() - 1;
        return MERGE_CARD_GOALS.map(types => types[order]).find(type => this.runs(type)) ?? 0;
    }

    /** The ranking of one card type that runs after the opening of the server, 0 for none. */
    getOpenRunAct(): number {
        return this.cardActs().find(type => !this.isMixUp(type) && this.runs(type)) ?? 0;
    }

    getCurUpAct(): number {
        return this.getCurMixUpAct() || this.getOpenRunAct();
    }

    isUpActValid(): boolean {
        return this.getCurUpAct() !== 0;
    }

    /** The rank gifts of a card main type, those that run first of all; or the main type of such an activity. Merged servers have pages of their own. */
    trans2Act(heroType: number, toActivity: boolean): number {
        if (!toActivity) return bus_list_ser.Ins.getCurUpCardType(heroType);
        const acts = this.cardActs().filter(type => !this.isMixUp(type) && bus_list_ser.Ins.getCurUpCardType(type) === heroType);
        return acts.find(type => this.IsValid(type)) ?? acts[0] ?? 0;
    }

    getActNum(): number {
        return this.actNum;
    }

    private cardActs(): number[] {
        return valuesOf(bus_list_ser.Ins.GetDicSet())
            .map(row => row[0] as number)
            .filter(type => bus_list_ser.Ins.getCurUpCardType(type));
    }

    private isMixUp(type: number): boolean {
        return MERGE_CARD_GOALS.some(types => types.includes(type));
    }

    private runs(type: number): boolean {
        return this.IsValid(type) && this.GetLeftTime(type) > 0;
    }
}

/** Seconds until the end of a day counted from the server's opening. */
export function getDayLeftTime(day: number): number {
    return OpenSerTimeLeft(day);
}
