/*
 * Keeps the state of the weekly guild battle in memory: phase limits, cities, targets, points and
 * the applicants for each city. It sends and receives nothing; callers fill it through its
 * methods. An applicant's record names no city, so the order of calls matters: lock a city, add
 * its applicants, unlock, and sort afterwards if an order is wanted. The current phase is worked
 * out from the clock at each call and is not stored.
 */
import { Ins } from '#core';
import { SerTimeMgr, type Dic } from '#game';

export interface GuildBattleCityInfo {
    idCity: number;
}

/** A guild that wants a city. */
export interface GuildBattleApplyInfo {
    point: number;
    weekDevote: number;
}

/**
 * The order gives the phase numbers 1 to 3, and the words are the beginnings of the field names
 * read below, so a renamed field needs its word changed too.
 */
const PHASES = ['apply', 'prepare', 'fight'] as const;

/** The guilds' battle for cities: its phases in the week, the cities and who wants them. No window shows it yet. */
export class VQGuildBattleMgr {
    static get Ins(): VQGuildBattleMgr {
        return Ins(VQGuildBattleMgr);
    }

    // Phases, as weekday × 10000 + HHMM with Sunday as 7

    applyBeginTime = 0;
    applyEndTime = 0;
    prepareBeginTime = 0;
    prepareEndTime = 0;
    fightBeginTime = 0;
    fightEndTime = 0;
    cancelApplyTime = 0;
    lastAttackId = 0;
    IsApply = false;
    private readonly m_applyCityId = 0;

    private readonly m_mapCityList: Dic<GuildBattleCityInfo> = {};
    private m_mapTargetList: object[] = [];
    private readonly m_mapAppliedList: Dic<GuildBattleApplyInfo[]> = {};
    private m_mapGuildPoint: object[] = [];
    /** The city whose applicants are being received. */
    private m_cityApplyMsgLock = 0;

    get ApplyCityId(): number {
        return this.m_applyCityId;
    }

    /** 1 applying, 2 preparing, 3 fighting, 0 none. */
    GetFamilyBattleStateByTime(): number {
        // getDay gives 0 for Sunday, which becomes 7 so that the week ends with it. Wednesday
        // 20:05 gives 3 × 10000 + 20 × 100 + 5 = 32005.
        const date = new Date(SerTimeMgr.Ins.NowRel),
            now = (date.getDay() || 7) * 10000 + date.getHours() * 100 + date.getMinutes();
        // findIndex gives -1 when no phase fits, and adding 1 turns that into 0. Limits that are
        // still 0 fit no time, so an unfilled schedule also gives 0.
        return (
            PHASES.findIndex(phase => {
                // With a begin of 72200 and an end of 10800, Sunday 23:00 (72300) is past the
                // begin and Monday 07:00 (10700) is before the end, so both lie in the phase.
                const begin = this[`${phase}BeginTime`],
                    end = this[`${phase}EndTime`];
                // A phase may run over the end of the week.
                return end < begin ? now > begin || now < end : now > begin && now < end;
            }) + 1
        );
    }

    AddCityInfo(city?: GuildBattleCityInfo): void {
        if (city) this.m_mapCityList[city.idCity] = city;
    }
    GetCityInfoList(): Dic<GuildBattleCityInfo> {
        return this.m_mapCityList;
    }
    GetCityInfo(city: number): GuildBattleCityInfo | undefined {
        return this.m_mapCityList[city];
    }

    AddTargetInfo(target: object): void {
        this.m_mapTargetList.push(target);
    }
    GetTargetInfo(): object[] {
        return this.m_mapTargetList;
    }
    /**
     * A new array is put in place, so one handed out earlier by GetTargetInfo keeps its entries.
     */
    ClearTargetInfo(): void {
        this.m_mapTargetList = [];
    }

    /** The applicants that follow are those of one city. */
    LockApplyListForMsg(city: number): void {
        // The old applicants go first; otherwise a list received twice would hold each applicant
        // twice.
        this.ClearApplyList(city);
        this.m_cityApplyMsgLock = city;
    }
    UnLockApplyListForMsg(): void {
        this.m_cityApplyMsgLock = 0;
    }
    AddApplyInfo(applicant: GuildBattleApplyInfo): void {
        // A lock of 0 means that no city is being received, and an applicant that comes then is
        // dropped. The city's array is made with its first applicant, so a city without any has no
        // list at all.
        if (this.m_cityApplyMsgLock) (this.m_mapAppliedList[this.m_cityApplyMsgLock] ??= []).push(applicant);
    }
    GetApplyListByCity(city: number): GuildBattleApplyInfo[] | undefined {
        return this.m_mapAppliedList[city];
    }
    ClearApplyList(city: number): void {
        delete this.m_mapAppliedList[city];
    }
    /**
     * Sorts in place, highest first, so an array already taken from GetApplyListByCity changes its
     * order too. A city without a list is left alone.
     */
    SortApplyListCityByPoint(city: number): void {
        this.m_mapAppliedList[city]?.sort((a, b) => b.point - a.point);
    }
    SortApplyListCityByWeekPoint(city: number): void {
        this.m_mapAppliedList[city]?.sort((a, b) => b.weekDevote - a.weekDevote);
    }

    ClearPointList(): void {
        this.m_mapGuildPoint = [];
    }
    AddPointInfo(point?: object): void {
        if (point) this.m_mapGuildPoint.push(point);
    }
    GetPointList(): object[] {
        return this.m_mapGuildPoint;
    }
}
