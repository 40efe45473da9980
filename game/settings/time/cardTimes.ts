import { ATTR, DAY_SECONDS, getday, HOUR_SECONDS, ownAttr, s_privilege, SerTimeMgr, WEEK_CARD_OPEN_FLAG } from '#game';

/** Attributes that hold the end of each card, in seconds of server time. */
export const CARD_END = { month: ATTR.monthCardEnd, week: ATTR.weekCardEnd, pet: ATTR.petCardEnd } as const;

/** Seconds until the time that an attribute holds, or whole days; 0 once it is past. */
export function leftOf(attr: number, days = false): number {
    const left = Math.max(0, ownAttr(attr) - SerTimeMgr.Ins.NowRelSec);
    return days ? getday(left) : left;
}

export function GetMonthCardLeftT(days = false): number {
    return leftOf(CARD_END.month, days);
}

export function GetWeekCardLeftT(days = false): number {
    return WEEK_CARD_OPEN_FLAG ? leftOf(CARD_END.week, days) : 0;
}

export function GetPetCardLeftT(days = false): number {
    return leftOf(CARD_END.pet, days);
}

/** Time left of a privilege card, whose end stands in an attribute of its own. */
export function GetPrivlegeLeftT(card: number, attr: number, days = false): number {
    return s_privilege.Ins.isOpen(card) ? leftOf(attr, days) : 0;
}

/** Seconds since midnight of a date. */
export function GetDaySpendSec(date: Date | null | undefined): number {
    return date ? date.getHours() * HOUR_SECONDS + date.getMinutes() * 60 + date.getSeconds() : 0;
}

/** Time until the end of the last of so many server days, the first being the day of the start. */
export function GetLeftT(start: number, dayCount: number, days = false): number {
    const end = start - GetDaySpendSec(SerTimeMgr.Ins.GetSerDateByTS(start)) + DAY_SECONDS * dayCount - 1;
    const left = Math.max(0, end - SerTimeMgr.Ins.NowRelSec);
    return days ? getday(left) : left;
}

/** Whole server days from the day of a time to today. */
export function GetSpentD(start: number): number {
    const midnight = (t: number) => t - GetDaySpendSec(SerTimeMgr.Ins.GetSerDateByTS(t));
    return Math.max(0, getday(midnight(SerTimeMgr.Ins.NowRelSec) - midnight(start)));
}
