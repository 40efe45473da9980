import { Ins } from '#core';
import { getCurHHMM, getLeftTime2HHMM, KeyTable, num2HHMM, RowOf, SerTimeMgr, YYMMTimeToTimer } from '#game';

export class s_activity_instance_item extends RowOf({
    nType: 0,
    name: '',
    /** Weekdays, Monday in the units digit. */
    open_date: 0,
    /** Daily windows as HHMM, their ends excluded. */
    begin_time: 0,
    end_time: 0,
    /** Attempts a day. */
    amount: 0,
    /** Seconds between two fights. */
    interval_time: 0,
    max_buy_amount: 0,
    /** Seconds for an attempt to come back. */
    recover_time: 0,
    /** Round from which the fight rages, 0 for never. */
    raging_round: 0,
    /** The second window; for an activity of some days its first and last date as YYYYMMDD. */
    begin_time2: 0,
    end_time2: 0,
}) {
    // first and last minute of an activity of some days, as YYYYMMDDHHMM
    get time_bg(): string {
        return `${this.begin_time2}0000`;
    }
    get time_bg2(): string {
        return this.time_bg;
    }
    get time_ed(): string {
        return `${this.end_time2}2359`;
    }
    get time_ed2(): string {
        return this.time_ed;
    }

    /** The window that holds a time of day: 1, 2, or 0 for none. */
    windowAt(hhmm: number): 0 | 1 | 2 {
        if (hhmm >= this.begin_time && hhmm < this.end_time) return 1;
        return hhmm >= this.begin_time2 && hhmm < this.end_time2 ? 2 : 0;
    }
}

/** Attempts and opening hours of activities, by the server's clock. */
export class s_activity_instance extends KeyTable(s_activity_instance_item) {
    static get Ins(): s_activity_instance {
        return Ins(s_activity_instance);
    }

    GetFightNum(type: number): number {
        return this.Query(type)?.amount ?? 0;
    }

    getRageRound(type: number): number {
        return this.Query(type)?.raging_round ?? 0;
    }

    getShowTimeBeg(type: number): string {
        const row = this.Query(type);
        return row ? num2HHMM(row.begin_time) : '';
    }

    getShowTimeEnd(type: number): string {
        const row = this.Query(type);
        return row ? num2HHMM(row.end_time) : '';
    }

    isInTime(type: number): boolean {
        return this.getLeftEnd(type) > 0;
    }

    /** Time until the end of the running window, 0 outside. */
    getLeftTimeInDay(type: number): number {
        const end = this.getLeftEnd(type);
        return end && getLeftTime2HHMM(end);
    }

    /** @param offset added to the begin as HHMM: -300 is three hours earlier */
    hasBeganInDay(type: number, offset = 0): boolean {
        const row = this.Query(type);
        return !!row && getCurHHMM() >= row.begin_time + offset;
    }

    getCurShowTimeEnd(type: number): string {
        const end = this.getLeftEnd(type);
        return end ? num2HHMM(end) : '';
    }

    /** Begin and end of the next window, or of the running one. */
    getNextTime(type: number): [begin: string, end: string] | undefined {
        const row = this.Query(type),
            now = getCurHHMM();
        if (!row) return undefined;
        const first = now < row.begin_time || now >= row.end_time2;
        return first ? [num2HHMM(row.begin_time), num2HHMM(row.end_time)] : [num2HHMM(row.begin_time2), num2HHMM(row.end_time2)];
    }

    /** Seconds left of an activity of some days: -1 before it, 0 after it. */
    GetLeftTime(type: number): number {
        const row = this.Query(type);
        if (!row) return 0;
        const now = SerTimeMgr.Ins.NowRelSec,
            end = YYMMTimeToTimer(Number(row.time_ed)) / 1000 + 60;
        return now < YYMMTimeToTimer(Number(row.time_bg)) / 1000 ? -1 : Math.max(0, end - now);
    }

    private getLeftEnd(type: number): number {
        const row = this.Query(type),
            window = row?.windowAt(getCurHHMM());
        return window ? (window === 1 ? row!.end_time : row!.end_time2) : 0;
    }
}
