import { StrFormat, time } from '#core';
import { BsnsSerInfoMgr, DAY_SECONDS, SerTimeMgr, VQComStr } from '#game';
import { TEXT } from '#texts';

/** Ids of the words for the digits, for ten and for hundred. */
const DIGIT = TEXT.digitZero,
    TEN = TEXT.ten,
    HUNDRED = TEXT.hundred;

export const formatStr = StrFormat;

/** Whether a value lies between two others, both included. */
export const isBetween = (value: number, first: number, last: number): boolean => value >= first && value <= last;

/** Width of a typed text as the limits count it: a Chinese character is 2, a letter 1. */
export function GetStrLen(text: string | null | undefined): number {
    let n = 0;
    for (let i = 0; i < (text?.length ?? 0); i++) n += text!.charCodeAt(i) > 255 ? 2 : 1;
    return n;
}

/** Bytes of a text on the wire, where each half of a surrogate pair takes three. */
export function GetUtf8StrLen(text: string | null | undefined): number {
    let n = 0;
    for (let i = 0; i < (text?.length ?? 0); i++) {
        const u = text!.charCodeAt(i);
        n += u <= 0x7f ? 1 : u <= 0x7ff ? 2 : 3;
    }
    return n;
}

/** A number from 0 to 999 in Chinese numerals, one below the other when asked. */
export function NumToChNum(n: number, vertical = false): string {
    if (n < 0) return '';
    const h = Math.trunc(n / 100),
        t = Math.trunc(n / 10) % 10,
        u = n % 10,
        words: number[] = [];
    if (h % 10) words.push(DIGIT + (h % 10), HUNDRED);
    if (t) words.push(...(n < 100 && t === 1 ? [] : [DIGIT + t]), TEN);
    else if (h && u) words.push(DIGIT);
    if (u || !n) words.push(DIGIT + u);
    return words.map(id => VQComStr.Ins.Get(id)).join(vertical ? '\n' : '');
}

/** The numeral of 1 to 99. */
export function NumToCh(n: number): string {
    if (n <= 0) return '';
    const t = Math.trunc(n / 10),
        u = n % 10,
        word = (digit: number) => VQComStr.Ins.Get(TEXT.numeralOne + digit - 1);
    return (t > 1 ? word(t) : '') + (t ? word(10) : '') + (u ? word(u) : '');
}

/** "12.50%"; further decimals are cut, not rounded. */
export function GetPercent(value: number, digits = 2): string {
    const [whole, part] = value.toFixed(8).split('.');
    return `${whole}${digits ? '.' : ''}${part.slice(0, digits)}%`;
}

/** A growth rate from its stored form. */
export function GetGrownthRate(value: number): number {
    return Math.floor(value / 100) / 100 || 0;
}

export function FrmRange(value: number, min: number, max: number): number {
    return Math.max(Math.min(value, max), min);
}

/** A whole number between two, both included. */
export function RandomNumBoth(min: number, max: number): number {
    return min + Math.round(Math.random() * (max - min));
}

/** The game server in a user id. */
export function GetGsIdByUid(uid: number): number {
    return Math.floor(uid / 100000000000);
}

/** Whole days of a number of seconds. */
export function getday(seconds: number): number {
    return Math.trunc(seconds / DAY_SECONDS);
}

/** Seconds until the end of a day, counted from the server's opening; 0 when it is past. */
export function OpenSerTimeLeft(day: number): number {
    const today = Math.trunc(SerTimeMgr.Ins.ServerDate.sinceMidnight / 1000);
    return Math.max(0, DAY_SECONDS * (day - BsnsSerInfoMgr.Ins.OpenDay) + DAY_SECONDS - 1 - today);
}

/** A span of seconds from now on; or back, from now to a moment. */
export function TimeSerToLoc(t: number, forward: boolean): number {
    return forward ? t + time() : time() - t;
}

export function time2day(seconds: number): string {
    return new Date(seconds * 1000).toLocaleString();
}
