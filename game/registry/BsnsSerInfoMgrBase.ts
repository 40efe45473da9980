import { GetTime } from '#core';
import {
    ACTID2ACTTYPE,
    ACTIVITY,
    ACTIVITY_PAGE,
    ACTIVITY_STATE,
    BitTest64,
    BsnsSerFlag,
    BsnsSerInfo,
    BsnsSerInfoMgr,
    bus_list_ser,
    Config,
    isBetween,
    MsgCard2,
    SerTimeMgr,
    USER_DATA,
    UserDataMgr,
    VQShopMgr,
    type Dic,
} from '#game';

/** An answer that takes longer is taken for lost. */
const ANSWER_MS = 10000;

/** By merge, as in `mixArr`. The dot of a fund changes with the first look. */
const LOGINS: readonly number[] = [ACTIVITY.mergeLogin, 177, 250];
export const MERGE_FUNDS: readonly number[] = [ACTIVITY.mergeFund, 178, 251];

/** Types that one activity has after the first, second and third merge of servers: the goals for each kind of card. */
export const MERGE_CARD_GOALS: readonly (readonly number[])[] = [
    [149, 180, 253],
    [150, 181, 254],
    [151, 182, 255],
    [152, 183, 256],
    [153, 184, 257],
    [154, 185, 258],
    [155, 186, 259],
    [156, 187, 260],
    [157, 188, 261],
    [158, 189, 262],
    [159, 190, 263],
    [160, 191, 264],
];
const mixArr: readonly (readonly number[])[] = [
    ...MERGE_CARD_GOALS,
    LOGINS,
    [ACTIVITY.mergeDailyRecharge, 10465, 10466],
    [ACTIVITY.mergeBossScore, 192, 265],
    [ACTIVITY.mergeGiftPacks, 179, 252],
    MERGE_FUNDS,
    [ACTIVITY.mergeArena, 195, 268],
    [ACTIVITY.mergeRankAwards, 197, 269],
    [ACTIVITY.mergeWheel, 194, 267],
    [ACTIVITY.mergeExchange, 193, 200],
];

/**
 * A store of announced activities: which run, in which version, and what has been fetched of them. The game's one registry
 * derives from it; days of a celebration have a store each. What asks for the running activities always reads the registry.
 */
export class BsnsSerInfoMgrBase {
    /** Types hidden while payment is hidden; a mini-game's start-up may add to them. */
    // prettier-ignore
    readonly IOS_FILTER: number[] = [
        2030, 2031, 2032, 2033, // goals in tabs
        69, 70, 71, 72, 73, 74, 75, // a package each
        98, 99, 100, 101, // one recharge pays at once
        ACTIVITY.higherTierGift, ACTIVITY.yearBoss, ACTIVITY.mergeFestivalTotal, 280, ACTIVITY.firstFourTimes, ACTIVITY.firstFourTimes + 1,
    ];
    readonly mixArr = mixArr;
    private dicActInfo: Dic<BsnsSerInfo> = {};
    /** Versions that the server announced, and those whose content was fetched. */
    private versionNew: Dic<number> = {};
    private versionUpd: Dic<number> = {};
    private nActTypeLocked = 0;
    /** When `CheckInit` last asked for each type, in ms. */
    private asked: Dic<number> = {};

    get DicActInfo(): Dic<BsnsSerInfo> {
        return this.dicActInfo;
    }

    GetInfo(type: number, create: true): BsnsSerInfo;
    GetInfo(type: number, create?: boolean): BsnsSerInfo | null;
    GetInfo(type: number, create = false): BsnsSerInfo | null {
        if (create) return (this.dicActInfo[type] ??= new BsnsSerInfo());
        return this.isHidden(type) ? null : (this.dicActInfo[type] ?? null);
    }

    /** Content arrives for one type at a time. */
    Lock(type: number): void {
        this.nActTypeLocked = type;
    }

    GetLockType(): number {
        return this.nActTypeLocked;
    }

    GetInfoLocked(): BsnsSerInfo | null {
        return this.nActTypeLocked ? this.GetInfo(this.nActTypeLocked) : null;
    }

    UnLock(): void {
        if (MERGE_FUNDS.includes(this.nActTypeLocked)) BsnsSerFlag.Ins.Notify();
        this.nActTypeLocked = 0;
    }

    /** Progress that all steps of a type share, with a bit for each claimed one. */
    UpdateUserItem(
        type: number,
        stepId: number,
        prg1: number,
        prg2: number,
        prg3: number,
        _unused: unknown,
        claimed: number,
        extra: number,
        time: number,
    ): void {
        const info = BsnsSerInfoMgr.Ins.GetInfo(type, true),
            stepType = ACTID2ACTTYPE(stepId);
        info.curPrg1 = prg1;
        info.curPrg2 = prg2;
        info.curPrg3 = prg3;
        // the first step of a level fund is its purchase, which has no bit
        let at = isBetween(type, ACTIVITY.levelFund, ACTIVITY.timedLevelFund) ? -1 : 0;
        info.vecItem.forEach((step, i) => {
            if (ACTID2ACTTYPE(step.id) !== stepType) return;
            step.ntime = time;
            step.curPrg1 = prg1;
            step.curPrg2 = prg2;
            step.curPrg3 = prg3;
            step.IsExtraGet = BitTest64(extra, i);
            if (step.getType !== 2 && step.getType !== 3) step.hasGet = prg1 >= step.maxPrg1;
            else step.hasGet ||= (at >= 0 && BitTest64(claimed, at)) || isBetween(type, ACTIVITY.firstFourTimes, ACTIVITY.lastFourTimes);
            at++;
        });
    }

    ClearNewVersion(): void {
        this.versionNew = {};
    }

    UpdateNewVersion(type: number, version: number): void {
        this.versionNew[type] = version;
    }

    /** The content of the announced version has been fetched. */
    UpdateUpdVesion(type: number): void {
        this.versionUpd[type] = this.versionNew[type];
        delete this.asked[type];
    }

    /** The version that the player has seen, -1 for none. */
    GetLogVersion(type: number): number {
        return UserDataMgr.Ins.GetDataEx(USER_DATA.seenVersions + type, -1);
    }

    /** Marks the activity as seen by the player. */
    UpdateLogVersion(type: number): void {
        const version = this.versionNew[type];
        if (type <= 0 || version === undefined || version === this.GetLogVersion(type)) return;
        UserDataMgr.Ins.SetData(USER_DATA.seenVersions + type, version);
        BsnsSerFlag.Ins.Notify();
    }

    hasNewVersion(type: number): boolean {
        return this.isNewer(type, this.GetLogVersion(type));
    }

    NeedRefreshContent(type: number): boolean {
        return this.isNewer(type, this.versionUpd[type]);
    }

    /** Asks for content and progress when they are out of date, and again only if no answer comes. */
    CheckInit(type: number): void {
        if (!BsnsSerInfoMgr.Ins.NeedRefreshContent(type) || GetTime() - (this.asked[type] ?? -Infinity) < ANSWER_MS) return;
        this.asked[type] = GetTime();
        MsgCard2.CreateActContentQuery(type).sendReliably();
        MsgCard2.CreateActPrgQuery(type).sendReliably();
    }

    IsValid(type: number): boolean {
        return this.versionNew[type] !== undefined && !this.isHidden(type);
    }

    HasActType(type: number): boolean {
        return this.IsValid(type);
    }

    GetAllActType(): Dic<number> {
        return this.versionNew;
    }

    IsEmpty(): boolean {
        for (const _type in this.versionNew) return false;
        return true;
    }

    HasItem(type: number): boolean {
        return BsnsSerInfoMgr.Ins.IsValid(type) && this.firstStep(type)?.hasGet === false;
    }

    isShow(type: number): boolean {
        return this.IsValid(type) && this.firstStep(type)?.hasGet === false;
    }

    isShowEffect(type: number): boolean {
        return this.isShow(type) && !this.firstStep(type)!.canGet;
    }

    ShowIcon(type: number): boolean {
        const row = bus_list_ser.Ins.Query(type);
        return !!row && (row.group !== 1 || BsnsSerInfoMgr.Ins.OpenEight) && this.IsValid(type);
    }

    ShowIconEx(type: number): boolean {
        return this.ShowIcon(this.GetRealAct(type));
    }

    /** How many times the servers have been merged, as the running activities show it. */
    MixOrder(): number {
        const order = LOGINS.findIndex(type => BsnsSerInfoMgr.Ins.IsValid(type));
        return order < 0 ? 1 : order + 1;
    }

    /** The type that an activity of the first merge has now. */
    GetRealAct(type: number): number {
        return mixArr.find(types => types[0] === type)?.[this.MixOrder() - 1] ?? type;
    }

    /** One of `ACTIVITY_STATE`. */
    GetStatus(type: number): number {
        const steps = BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem;
        if (!steps?.length) return ACTIVITY_STATE.unknown;
        for (const step of steps) {
            if (step.curPrg1 < step.maxPrg1) return ACTIVITY_STATE.inProgress;
            if (step.canGet) return ACTIVITY_STATE.toClaim;
            if (!step.hasGet) return ACTIVITY_STATE.reached;
        }
        return ACTIVITY_STATE.claimed;
    }

    /** Seconds. Rankings (negative types) end with the server's day, shop activities with their shop. */
    GetLeftTime(type: number): number {
        if (type < 0) return SerTimeMgr.Ins.getLeftTimeToday();
        const row = bus_list_ser.Ins.Query(type);
        return row?.tbl === ACTIVITY_PAGE.shop ? VQShopMgr.Ins.getLeftTime(row.id) : (BsnsSerInfoMgr.Ins.GetInfo(type)?.LeftTime ?? 0);
    }

    GetCur(type: number): number {
        return this.firstStep(type)?.curPrg1 || 0;
    }

    /** Steps that have been reached. */
    GetRechargeDay(type: number): number {
        return BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem.filter(it => it.maxPrg1 <= it.curPrg1 || it.canGet).length ?? 0;
    }

    /** Forgets what was fetched; what runs stays known, so every window asks again. */
    ClearCacheInfo(): void {
        this.versionUpd = {};
        this.asked = {};
        this.dicActInfo = {};
    }

    private firstStep(type: number) {
        return BsnsSerInfoMgr.Ins.GetInfo(type)?.vecItem[0];
    }

    private isNewer(type: number, known: number | undefined): boolean {
        const version = this.versionNew[type];
        return version !== undefined && (known === undefined || known < version);
    }

    private isHidden(type: number): boolean {
        return Config.NOT_SHOW_PAY && this.IOS_FILTER.includes(type);
    }
}
