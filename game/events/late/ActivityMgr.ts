import { Ins, Observer, flag, i64, MsgRecord, str, u32, u8 } from '#core';
import {
    _MAX_NAMESIZE,
    ATTR,
    BitTest,
    BsnsSerInfoMgr,
    clockText,
    EVT_CAT_LOG,
    EVT_LIMITED_PACKAGES,
    EVT_RECHARGE_PHASE,
    EVT_RELOGIN,
    EVT_TRAINING_PACKAGE,
    EVT_TREASURE_MAP_AWARD,
    EVT_WORLD_LEVEL,
    GetDayGift,
    ownAttr,
    SerTimeMgr,
    valuesOf,
    type Dic,
    type Row,
} from '#game';
import { s_card_train_activity, s_timelimit_package } from '#late';

/** Activities whose times the server tells apart from the announced ones. */
export enum SELF_ACT {
    seven = 1,
    cat = 2,
}

/** A package on offer for a time, from `bgTime` on. */
export class LimitItem extends MsgRecord({ packageIndex: u32, buyFlag: flag, bgTime: i64 }) {
    get limiType(): number {
        return s_timelimit_package.Ins.GetLimiType(this.packageIndex);
    }
    get lefTime(): number {
        return this.bgTime + s_timelimit_package.Ins.GetLimiTime(this.packageIndex) - SerTimeMgr.Ins.NowRelSec;
    }
    get isOffered(): boolean {
        return !this.buyFlag && this.lefTime > 0;
    }
}

/** The offer of cheaper training for one kind of card, which `cardTrainType` names. */
export class CardTrainItem extends MsgRecord({ cardTrainType: u8, rank: u8, isBuy: flag }) {
    get cardTrainTypeList(): Row[] {
        return s_card_train_activity.Ins.QueryByMainType(this.cardTrainType);
    }
}

/** A draw of the lucky cat by any player; `rate` is the multiplier times 100. */
export class CatLogItem extends MsgRecord({
    userName: str(_MAX_NAMESIZE),
    costItem: u32,
    costNum: u32,
    getItem: u32,
    getNum: u32,
    rate: u32,
}) {}

/** `MaxProgress` is the id of a step. */
export class PhaseItem extends MsgRecord({ ActivityType: u32, MaxProgress: u32 }) {}

interface TimeItem {
    bg: number;
    ed: number;
}

interface DayGiftItem {
    day: number;
    giftId: number;
}

/** Hours in which the world's experience is handed out. */
const EXP_HOURS: readonly [first: number, last: number][] = [
    [12, 13],
    [18, 19],
    [21, 23],
];
const SEVEN_DAYS = 7;

/** Small offers and activities that the server runs apart from those it announces. */
export class ActivityMgr {
    static get Ins(): ActivityMgr {
        return Ins(ActivityMgr);
    }

    private limitInfo: Dic<LimitItem[]> = {};
    private CardTrainInfo: Dic<CardTrainItem[]> = {};
    private wlev = 0;
    private nextTs = 0;
    private timeObj: Dic<TimeItem> = {};
    private catLog: CatLogItem[] = [];
    private giftArr: DayGiftItem[] | undefined;
    private mapItem = 0;
    private awardId = 0;
    private PhaseInfo: PhaseItem | undefined;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    private clear(): void {
        this.limitInfo = {};
        this.CardTrainInfo = {};
        this.timeObj = {};
        this.catLog = [];
        this.wlev = this.nextTs = this.mapItem = this.awardId = 0;
        this.PhaseInfo = undefined;
    }

    // World level and its experience

    get WLev(): number {
        return this.wlev;
    }
    set WLev(level: number) {
        this.wlev = level;
        Observer.dispatchEvent(EVT_WORLD_LEVEL);
    }

    SetState(_canGet: boolean, next: number): void {
        this.nextTs = next;
        Observer.dispatchEvent(EVT_WORLD_LEVEL);
    }

    /** The experience is not handed out at present. */
    CanGet(): boolean {
        return false;
    }

    getTdesc(hour: number): string {
        const hours = EXP_HOURS.find(([first, last]) => hour >= first && hour <= last);
        return hours ? `${hours[0]}:00-${hours[1]}:59` : '';
    }

    private get hoursNow(): string {
        return this.getTdesc(SerTimeMgr.Ins.ServerDate.getHours());
    }

    /** The present hours, or the time until the next ones. */
    get tstr(): string {
        return this.hoursNow || clockText(this.nextTs - SerTimeMgr.Ins.NowRelSec);
    }

    get CutDown(): boolean {
        return !this.hoursNow;
    }

    // Treasure map

    SetTMInfo(mapItem: number, awardId: number): void {
        this.mapItem = mapItem;
        this.awardId = awardId;
        Observer.dispatchEvent(EVT_TREASURE_MAP_AWARD);
    }
    get MapItem(): number {
        return this.mapItem;
    }
    get AwardId(): number {
        return this.awardId;
    }

    // Activities with times of their own

    SetTime(bg: number, ed: number, activity: SELF_ACT): void {
        this.timeObj[activity] = { bg, ed };
    }

    GetLeft(activity: SELF_ACT): number {
        return Math.max(0, (this.timeObj[activity]?.ed ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    // Lucky cat

    SetCatLog(log: CatLogItem[]): void {
        this.catLog = log;
        Observer.dispatchEvent(EVT_CAT_LOG);
    }
    get CatLog(): CatLogItem[] {
        return this.catLog;
    }

    // Seven-day gift

    private isDayDone(day: number): boolean {
        return BitTest(ownAttr(ATTR.sevenDayBits), day);
    }

    CanGetSeven(): boolean {
        if (ownAttr(ATTR.sevenDayGiftTaken)) return false;
        return this.GetSevenGift().filter(({ day }) => this.isDayDone(day)).length >= SEVEN_DAYS;
    }

    GetSevenGift(): DayGiftItem[] {
        return (this.giftArr ??= GetDayGift()
            .slice(1)
            .map((giftId, i) => ({ day: i + 1, giftId })));
    }

    /** Days that are past or done come last. */
    readonly SortSeven = (a: DayGiftItem, b: DayGiftItem): number => {
        const today = BsnsSerInfoMgr.Ins.OpenDay;
        const order = ({ day }: DayGiftItem) => (day < today || (day === today && this.isDayDone(day)) ? day + 10 : day);
        return order(a) - order(b);
    };

    // Packages on offer for a time

    ClearLimitInfo(): void {
        this.limitInfo = {};
    }

    SetLimistInfo(items: LimitItem[]): void {
        for (const item of items) this.keepLimit(item);
    }

    UpdLimistInfo(item: LimitItem): void {
        this.keepLimit(item);
        Observer.dispatchEvent(EVT_LIMITED_PACKAGES);
    }

    /** A package that is offered again replaces its old record. */
    private keepLimit(item: LimitItem): void {
        const type = item.limiType;
        this.limitInfo[type] = [...(this.limitInfo[type] ?? []).filter(it => it.packageIndex !== item.packageIndex), item];
    }

    UpdBuyFlag(packageIndex: number, isBought: boolean): void {
        const type = s_timelimit_package.Ins.GetLimiType(packageIndex),
            item = this.limitInfo[type]?.find(it => it.packageIndex === packageIndex);
        if (!item) return;
        item.buyFlag = isBought;
        Observer.dispatchEvent(EVT_LIMITED_PACKAGES);
    }

    GetLimitInfo(): Dic<LimitItem[]> {
        return this.limitInfo;
    }

    GetLimitArrByType(type: number): LimitItem[] {
        return this.limitInfo[type]?.filter(it => it.isOffered) ?? [];
    }

    /** All packages on offer, by rising type. */
    GetlimitTypeArr(): LimitItem[] {
        return valuesOf(this.limitInfo)
            .flat()
            .filter(it => it.isOffered);
    }

    GetLimitItem(packageIndex: number): LimitItem | undefined {
        return this.GetlimitTypeArr().find(it => it.packageIndex === packageIndex);
    }

    /** The offer at a position, moved by some steps within the list. */
    GetLimitItemIn(type: number, i: number, step = 0): LimitItem | undefined {
        return this.GetLimitArrByType(type)[this.GetOrder(type, i, step)];
    }

    GetOrder(type: number, i: number, step: number): number {
        return Math.max(0, Math.min(i + step, this.GetLimitArrByType(type).length - 1));
    }

    MoreThan2(type: number): boolean {
        return this.GetLimitArrByType(type).length >= 2;
    }

    HasBuyAll(): boolean {
        return !this.GetlimitTypeArr().length;
    }

    // Cheaper training

    ClearCardTrainInfo(): void {
        this.CardTrainInfo = {};
    }

    SetCardTrainInfo(items: CardTrainItem[]): void {
        for (const item of items) (this.CardTrainInfo[item.cardTrainType] ??= []).push(item);
        Observer.dispatchEvent(EVT_TRAINING_PACKAGE);
    }

    /** The offer for a kind of card takes the place of its last one. */
    UpdCardTrainInfo(item: CardTrainItem): void {
        this.CardTrainInfo[item.cardTrainType] = this.GetCardTrainArrByType(item.cardTrainType).filter(it => it.rank !== item.rank);
        this.SetCardTrainInfo([item]);
    }

    GetCardTrainArrByType(type: number): CardTrainItem[] {
        return this.CardTrainInfo[type] ?? [];
    }

    GetCardTrainArr(): CardTrainItem[] {
        return valuesOf(this.CardTrainInfo).flat();
    }

    // Recharge odds

    SetMaxPhaseRet(phase: PhaseItem): void {
        this.PhaseInfo = phase;
        Observer.dispatchEvent(EVT_RECHARGE_PHASE);
    }

    GetMaxPhaseRet(): PhaseItem | undefined {
        return this.PhaseInfo;
    }
}
