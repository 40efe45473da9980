import { Ins, Observer } from '#core';
import { EVT_DAILY_MARKS, EVT_SERVER_DAY, GetStoreData2, LOC_TYPE, SerTimeMgr, SetStoreData2 } from '#game';

/** Offsets that keep the records of different features apart. */
export const DAILY_RECORD = { single: 0, activityMap: 10000, auctionMenu: 20000 } as const;

/** What the player has looked at on this server day, on this device. */
export class DailyActRecordMgr {
    static get Ins(): DailyActRecordMgr {
        return Ins(DailyActRecordMgr);
    }

    constructor() {
        Observer.addEventListener(EVT_SERVER_DAY, this.onDayPass, this);
    }

    /** The server's date as yyyymmdd; read each time, since a day may also pass between two logins. */
    private get dateTag(): number {
        const date = SerTimeMgr.Ins.ServerDate;
        return date.getFullYear() * 10000 + (date.getMonth() + 1) * 100 + date.getDate();
    }

    get(id: number, offset: number = DAILY_RECORD.single): boolean {
        return this.load()[offset + id] >= this.dateTag;
    }

    set(id: number, offset: number = DAILY_RECORD.single): void {
        const records = this.load();
        if (records[offset + id] !== this.dateTag) this.store({ ...records, [offset + id]: this.dateTag });
    }

    getActMap(activityType: number): boolean {
        return this.get(activityType, DAILY_RECORD.activityMap);
    }

    setActMap(activityType: number): void {
        this.set(activityType, DAILY_RECORD.activityMap);
    }

    reset(): void {
        this.store({});
    }

    onDayPass(): void {
        Observer.dispatchEvent(EVT_DAILY_MARKS);
    }

    private load(): Record<number, number> {
        return GetStoreData2(LOC_TYPE.DAILY_ACT_RECORD) ?? {};
    }

    private store(records: Record<number, number>): void {
        SetStoreData2(LOC_TYPE.DAILY_ACT_RECORD, records);
        Observer.dispatchEvent(EVT_DAILY_MARKS);
    }
}
