import { DAY_SECONDS, HOUR_SECONDS, SerTimeMgr, VQConstVal } from '#game';

const pad = (n: number) => String(Math.trunc(n)).padStart(2, '0');

/** Whole days, hours within the day, minutes and seconds of a number of seconds. */
function split(seconds: number): { d: number; h: number; m: number; s: number } {
    const all = Math.max(0, Math.trunc(seconds));
    return { d: Math.trunc(all / DAY_SECONDS), h: Math.trunc(all / HOUR_SECONDS) % 24, m: Math.trunc(all / 60) % 60, s: all % 60 };
}

// Four are enough for new code; the others have the names that older callers know.

/** "26:03:04", with the days counted as hours. */
export function clockText(seconds: number): string {
    const { d, h, m, s } = split(seconds);
    return `${pad(h + d * 24)}:${pad(m)}:${pad(s)}`;
}

/** "1天2小時" or "2小時3分鐘": the two largest units that count, or "03:04" of what is less than an hour. */
export function timeLeftText(seconds: number): string {
    const { d, h, m } = split(seconds);
    if (d) return d + VQConstVal.TIAN + h + VQConstVal.HOURS;
    return h ? h + VQConstVal.HOURS + m + VQConstVal.MINUS : gotimerS_mm_ss(seconds);
}

/** "1天2小時3分鐘4秒" without the parts that are 0. */
export function durationText(seconds: number): string {
    const { d, h, m, s } = split(seconds);
    const part = (n: number, word: string) => (n ? n + word : '');
    return part(d, VQConstVal.TIAN) + part(h, VQConstVal.HOURS) + part(m, VQConstVal.MINUS) + part(s, VQConstVal.SEC);
}

/** "2024-05-01 09:30" of a moment in seconds since 1970, on the device's clock. */
export function dateText(seconds: number): string {
    return formateTimeStr(seconds * 1000).slice(0, -3);
}

// Durations

export function FrmTimeToStr(time: number, isSeconds = false): string {
    return durationText(isSeconds ? time : time / 1000);
}

/** @param words units instead of colons @param days days apart from the hours @param short only days and hours */
export function getTimeLeft2Str(ms: number, words = false, days = false, short = false): string {
    if (!words) return clockText(ms / 1000);
    const { d, h, m, s } = split(ms / 1000);
    if (short) return d + VQConstVal.TIAN + h + VQConstVal.HOURS;
    return (days && d ? d + VQConstVal.TIAN + h : pad(h + d * 24)) + VQConstVal.HOURS + pad(m) + VQConstVal.MINUS + pad(s) + VQConstVal.SEC;
}

/** The parts asked for, hours within the day; with units or with colons. */
export function getLeftTime2Str(seconds: number, words: boolean, hours: boolean, minutes = true, secs = true): string {
    const { h, m, s } = split(seconds);
    const parts: [string, string][] = [];
    if (hours) parts.push([pad(h), VQConstVal.HOURS]);
    if (minutes) parts.push([pad(m), VQConstVal.MINUS]);
    if (secs) parts.push([hours || minutes ? pad(s) : String(s), VQConstVal.SEC]);
    return words ? parts.flat().join('') : parts.map(p => p[0]).join(':');
}

/** hh:mm:ss of a time in ms. */
export function gotimer(ms: number): string {
    return clockText(ms / 1000);
}

/** hh:mm:ss of a time in seconds. */
export function gotimerS(seconds: number): string {
    return clockText(seconds);
}

export const gotimerS2 = gotimerS;

export function gotimerS_mm_ss(seconds: number): string {
    const all = Math.max(0, Math.trunc(seconds));
    return `${pad(all / 60)}:${pad(all % 60)}`;
}

export const getLeftTime2MMSS = gotimerS_mm_ss;

export function gotimerS_hh_mm(seconds: number): string {
    return clockText(seconds).slice(0, -3);
}

/** @param words as `timeLeftText`; else hours only where there are some */
export function goTimerSAuto(seconds: number, words = false): string {
    return words ? timeLeftText(seconds) : seconds < HOUR_SECONDS ? gotimerS_mm_ss(seconds) : clockText(seconds);
}

export function FormatDDHHMM_CN(seconds: number): string {
    const { d, h, m } = split(seconds);
    return (d ? d + VQConstVal.TIAN : '') + h + VQConstVal.HOURS + m + VQConstVal.MINUS;
}

// Moments

/** @param words units instead of separators; the other switches choose the parts */
export function getTimeStamp2Str(ms: number, words = false, year = true, date = true, time = true, secs = true): string {
    const t = new Date(ms),
        w = VQConstVal;
    const [Y, M, D, h, m, s] = [
        String(t.getFullYear()),
        ...[t.getMonth() + 1, t.getDate(), t.getHours(), t.getMinutes(), t.getSeconds()].map(pad),
    ];
    if (words)
        return (
            (year ? Y + w.YEAR : '') +
            (date ? M + w.MONTH + D + w.DAY : '') +
            (time ? h + w.HOUR + m + w.MINU : '') +
            (secs ? s + w.SEC : '')
        );
    return (year ? `${Y}-` : '') + (date ? `${M}-${D} ` : '') + (time ? `${h}:${m}` : '') + (secs ? `:${s}` : '');
}

/** "2024-05-01 09:30:00" on the device's clock. */
export function formateTimeStr(ms: number): string {
    return getTimeStamp2Str(ms);
}

export const formateTimeStr2 = formateTimeStr;

/** Two digits of an hour or a minute. */
export function checkTime(n: number): string {
    return pad(n);
}

/** "09:30" for 930. */
export function num2HHMM(time: number): string {
    return `${pad(time / 100)}:${pad(time % 100)}`;
}

/** A moment that the server names as YYMMDDhhmm, with two or four digits of the year, in ms since 1970. */
export function YYMMTimeToTimer(value: number): number {
    const at = (place: number) => Math.trunc(value / place) % 100;
    const year = Math.trunc(value / 1e8);
    return Date.UTC(year < 1000 ? 2000 + year : year, at(1e6) - 1, at(1e4), at(100) - 8, at(1));
}

/** "5月1日 09:30" of a date text such as "2024-05-01 09:30:00". */
export function FormateDateCN(timeText: string): string {
    const n = timeText.match(/\d+/g)?.map(Number) ?? [];
    if (n.length < 3) return timeText;
    return n[1] + VQConstVal.MONTH + n[2] + VQConstVal.DAY + (n.length > 4 ? ` ${pad(n[3])}:${pad(n[4])}` : '');
}

// The server's day

/** Time to the next midnight of the server. */
export function GetCurDailyTime(): string {
    return clockText(SerTimeMgr.Ins.getLeftTimeToday());
}

/** Time to the server's next noon or midnight, whichever comes first. */
export function GetCurDailyByQmdbTime(): string {
    const left = SerTimeMgr.Ins.getLeftTimeToday(),
        halfDay = DAY_SECONDS / 2;
    return clockText(left > halfDay ? left - halfDay : left);
}

/** Server time of day: 93000 is half past nine. */
export function getTimeServer_HHMMSS(): number {
    return SerTimeMgr.Ins.ServerDate.HHMMSS;
}

/** Server date and time as one number of twelve digits. */
export function getTimeServer2YYMMDDHHMMSS(): number {
    const d = SerTimeMgr.Ins.ServerDate;
    return ((d.getFullYear() % 100) * 10000 + (d.getMonth() + 1) * 100 + d.getDate()) * 1000000 + d.HHMMSS;
}

/** Seconds from now to a time of the server's day, given in seconds; 0 or less once it has passed. */
export function getLeftTimeDaily(secondOfDay: number): number {
    return secondOfDay - Math.floor(SerTimeMgr.Ins.ServerDate.sinceMidnight / 1000);
}

/** Seconds from midnight to a time of day, given as hhmm. */
export function secondOfDay(hhmm: number): number {
    return Math.trunc(hhmm / 100) * HOUR_SECONDS + (hhmm % 100) * 60;
}

/** Seconds from now to a time of the server's day, given as hhmm. */
export function getLeftTime2HHMM(time: number): number {
    return getLeftTimeDaily(secondOfDay(time));
}

/** Seconds from now to the next of some times of day (hhmm). */
export function getLeftTime2AnyHHMM(times: readonly number[]): number {
    return Math.min(...times.map(getLeftTime2HHMM).map(left => (left > 0 ? left : left + DAY_SECONDS)));
}

/** Whole days between a server time in seconds and now. */
export function getTimeDay(seconds: number): number {
    return Math.trunc((SerTimeMgr.Ins.NowRelSec - seconds) / DAY_SECONDS);
}

/** The server's time of day: 1905 is five past seven in the evening. */
export function getCurHHMM(): number {
    const now = SerTimeMgr.Ins.ServerDate;
    return now.getHours() * 100 + now.getMinutes();
}
