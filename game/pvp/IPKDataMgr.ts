import { flag, GetTime, i32, i64, MsgRecord, Observer, str } from '#core';
import { _MAX_NAMESIZE, EVT_PK_INFO, EVT_PK_RESET_COUNT, EVT_PK_RESET_TIME, MINUTE_MS, ToptenzUserInfo } from '#game';

/** How many opponents are offered. */
export const PK_TARGETS = 5;
/** How long a top list or a log is shown before it is asked for again. */
const EXPIRES_MS = MINUTE_MS;

/** A player whom one may fight, or who leads a ranking. */
export type TargetInfo = ToptenzUserInfo;

/** One fight with another player; `i32LeftSecs` is when it was, by the server's clock. In the mine `i32PosChange` is the mine. */
export class EventInfo extends MsgRecord({
    idUser: i64,
    idEnemy: i64,
    szOtherUserName: str(_MAX_NAMESIZE),
    bIsAtker: flag,
    bWin: flag,
    i32PosChange: i32,
    i32LeftSecs: i32,
    i32Money: i32,
    i32Exp: i32,
}) {}

/** What the player knows of one ladder on which players fight each other. */
export class IPKDataMgr {
    /** Places count from 1; 0 is none. Unknown until the server has told it. */
    private m_nCurRank: number | undefined;
    private m_nHisTopRank = 0;
    private m_nResetTimes = 0;
    private m_nFightTimes = 0;
    /** Seconds of the server's clock. */
    private m_nLastFightTime = 0;
    private m_nLastCountRevertTime = 0;

    private m_pTargetInfo: (TargetInfo | undefined)[] = [];
    private m_ucTargetRefreshIndex = PK_TARGETS - 1;
    private readonly m_vecRank: (TargetInfo | undefined)[] = [];
    private readonly m_vecEvent: EventInfo[] = [];
    private m_dwRankInfoLogTime = -Infinity;
    private m_dwEventInfoLogTime = -Infinity;

    /** @param revertTime seconds after which a used fight comes back */
    constructor(
        readonly ToptenzType: number,
        private readonly freeFights = 0,
        private readonly revertTime = 0,
        private readonly map = 0,
    ) {}

    GetFreeFightTimes(): number {
        return this.freeFights;
    }
    GetCountRevertTime(): number {
        return this.revertTime;
    }
    GetPKMap(): number {
        return this.map;
    }

    GetCurRank(): number {
        return this.m_nCurRank ?? 0;
    }
    get KnowsCurRank(): boolean {
        return this.m_nCurRank !== undefined;
    }
    SetCurRank(place: number): void {
        this.m_nCurRank = place;
    }

    /** The best place ever. */
    GetHisTopRank(): number {
        return this.m_nHisTopRank;
    }
    /** @param place from 0 */
    SetHisTopRank(place: number): void {
        this.m_nHisTopRank = place + 1;
    }

    GetResetTiems(): number {
        return this.m_nResetTimes;
    }
    SetResetTiems(times: number): void {
        this.m_nResetTimes = times;
        Observer.dispatchEvent(EVT_PK_RESET_COUNT);
    }

    GetFightTimes(): number {
        return this.m_nFightTimes;
    }
    SetFightTimes(times: number): void {
        this.m_nFightTimes = times;
        Observer.dispatchEvent(EVT_PK_INFO);
    }

    GetLastFightTime(): number {
        return this.m_nLastFightTime;
    }
    SetLastFightTime(time: number): void {
        this.m_nLastFightTime = time;
    }
    GetLastCountRevertTime(): number {
        return this.m_nLastCountRevertTime;
    }
    SetLastCountRevertTime(time: number): void {
        this.m_nLastCountRevertTime = time;
        Observer.dispatchEvent(EVT_PK_RESET_TIME);
    }

    // The five players that the server offers

    /** The next one to be filled; after the last comes the first again. */
    GetTargetInfoForMsg(): TargetInfo {
        this.m_ucTargetRefreshIndex = (this.m_ucTargetRefreshIndex + 1) % PK_TARGETS;
        return (this.m_pTargetInfo[this.m_ucTargetRefreshIndex] ??= new ToptenzUserInfo());
    }

    ClearTargetInfo(): void {
        this.m_pTargetInfo = [];
        this.m_ucTargetRefreshIndex = PK_TARGETS - 1;
    }

    GetTargetInfo(slot: number): TargetInfo | undefined {
        return this.m_pTargetInfo[slot];
    }

    /** By place; a player without one comes last. */
    SortTarget(): void {
        const place = (it: TargetInfo | undefined) => it?.n32Position || Number.MAX_SAFE_INTEGER;
        this.m_pTargetInfo.sort((a, b) => place(a) - place(b));
    }

    // The top list, by place from 1

    ClearRankInfo(): void {
        this.m_vecRank.length = 0;
    }

    /** Makes room; places that stand stay. */
    InitRankInfo(count: number): void {
        this.m_vecRank.length = Math.max(this.m_vecRank.length, count);
    }

    GetRankInfoCount(): number {
        return this.m_vecRank.length;
    }

    GetRankInfo(place: number): TargetInfo | undefined {
        return this.GetRankInfoByIndex(place - 1);
    }

    GetRankInfoByIndex(index: number): TargetInfo | undefined {
        return index >= 0 && index < this.m_vecRank.length ? (this.m_vecRank[index] ??= new ToptenzUserInfo()) : undefined;
    }

    OnRankInfoUpdateEnd(): void {
        this.m_dwRankInfoLogTime = GetTime();
    }

    IsRankInfoExpired(): boolean {
        return GetTime() - this.m_dwRankInfoLogTime > EXPIRES_MS;
    }

    /** After a fight the top list and the log are old. */
    ExpireLists(): void {
        this.m_dwRankInfoLogTime = this.m_dwEventInfoLogTime = -Infinity;
    }

    // The log of fights, the latest first

    ClearEventInfo(): void {
        this.m_vecEvent.length = 0;
        this.m_dwEventInfoLogTime = -Infinity;
    }

    GetEventInfoCount(): number {
        return this.m_vecEvent.length;
    }

    GetEventInfo(index: number): EventInfo | undefined {
        return this.m_vecEvent[index];
    }

    AddEventInfo(event: EventInfo): void {
        this.m_vecEvent.push(event);
    }

    OnEventInfoUpdateEnd(): void {
        this.m_dwEventInfoLogTime = GetTime();
        this.m_vecEvent.sort((a, b) => b.i32LeftSecs - a.i32LeftSecs);
    }

    IsEventInfoExpired(): boolean {
        return GetTime() - this.m_dwEventInfoLogTime > EXPIRES_MS;
    }
}
