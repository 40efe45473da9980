import { Ins } from '#core';
import { BsnsSerInfoMgrBase, valuesOf, YYMMTimeToTimer, type BsnsSerInfo, type Dic } from '#game';

/** A date and time as the server writes it, YYMMDDhhmm, and the same in ms. */
class CelebrateTime {
    constructor(readonly written = 0) {}
    get ms(): number {
        return YYMMTimeToTimer(this.written);
    }
}

export interface CelebrateActivityInfoItem {
    /** Activity type. */
    eActivityId: number;
}

/** A day of a celebration, with its activities and what is known of them. */
export class CelebrateInfoItem {
    readonly vecItemInfo: CelebrateActivityInfoItem[] = [];
    readonly bsDataInfoMgr = new BsnsSerInfoMgrBase();

    /** @param day of the server */
    constructor(
        readonly idCelebrateTbl: number,
        readonly day: number,
    ) {}

    GetActivityInfoItem(type: number): CelebrateActivityInfoItem | undefined {
        return this.vecItemInfo.find(it => it.eActivityId === type);
    }
}

export class CelebrateInfo {
    readonly vecItem: Dic<CelebrateInfoItem> = {};
    private start = new CelebrateTime();
    private end = new CelebrateTime();

    constructor(readonly idCelebrate: number) {}

    set startTime(time: number) {
        this.start = new CelebrateTime(time);
    }
    get startTimeCC(): number {
        return this.start.ms;
    }
    set endTime(time: number) {
        this.end = new CelebrateTime(time);
    }
    get endTimeCC(): number {
        return this.end.ms;
    }

    AddItemTbl(record: CelebrateInfoItem): void {
        this.vecItem[record.idCelebrateTbl] = record;
    }
    GetItemTbl(recordId: number): CelebrateInfoItem | undefined {
        return this.vecItem[recordId];
    }
    GetItemTblByDay(day: number): CelebrateInfoItem | null {
        return valuesOf(this.vecItem).find(it => it.day === day) ?? null;
    }
    AddActivityItemInfo(recordId: number, activity: CelebrateActivityInfoItem): void {
        this.vecItem[recordId]?.vecItemInfo.push(activity);
    }
    ClearItems(): void {
        for (const id in this.vecItem) delete this.vecItem[id];
    }
    /** @param recordId 0 for all */
    ClearActivityItems(recordId = 0): void {
        for (const record of valuesOf(this.vecItem)) if (!recordId || record.idCelebrateTbl === recordId) record.vecItemInfo.length = 0;
    }
}

/** Celebrations that the server lays out by days. Each day keeps its activities apart from those of the registry. */
export class CelebrateDataMgr {
    static get Ins(): CelebrateDataMgr {
        return Ins(CelebrateDataMgr);
    }

    private m_celebrate_dic: Dic<CelebrateInfo> = {};
    CurSvrDay = 0;

    AddCelebreateInfo(celebration: CelebrateInfo): void {
        this.m_celebrate_dic[celebration.idCelebrate] = celebration;
    }
    GetAllCelebrate(): Dic<CelebrateInfo> {
        return this.m_celebrate_dic;
    }
    /** @param id 0 for the first one */
    GetCelebrateInfo(id = 0): CelebrateInfo | null {
        return (id ? this.m_celebrate_dic[id] : valuesOf(this.m_celebrate_dic)[0]) ?? null;
    }
    ClearCelebrateInfo(): void {
        for (const celebration of valuesOf(this.m_celebrate_dic)) celebration.ClearItems();
        this.m_celebrate_dic = {};
    }

    private get days(): CelebrateInfoItem[] {
        return valuesOf(this.m_celebrate_dic).flatMap(celebration => valuesOf(celebration.vecItem));
    }

    /** The first day that has the activity, -1 for none. */
    HasActivity(type: number): number {
        return this.days.find(it => it.GetActivityInfoItem(type))?.day ?? -1;
    }

    // What is known of an activity: the first celebration answers for all.

    GetDataMgr(type: number): BsnsSerInfoMgrBase | null {
        const day = this.HasActivity(type);
        return (day < 0 ? null : this.GetCelebrateInfo()?.GetItemTblByDay(day)?.bsDataInfoMgr) ?? null;
    }
    GetInfo(type: number, create = false): BsnsSerInfo | null {
        return this.GetDataMgr(type)?.GetInfo(type, create) ?? null;
    }

    // The activity that was asked for last is locked until its answer has come.

    GetDataMgrLocked(): BsnsSerInfoMgrBase | null {
        return this.days.find(it => it.bsDataInfoMgr.GetLockType())?.bsDataInfoMgr ?? null;
    }
    GetInfoLocked(): BsnsSerInfo | null {
        return this.GetDataMgrLocked()?.GetInfoLocked() ?? null;
    }
    UnLock(): void {
        this.GetDataMgrLocked()?.UnLock();
    }
}
