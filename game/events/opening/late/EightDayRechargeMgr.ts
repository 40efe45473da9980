import { Ins } from '#core';
import {
    ATTR,
    BitTest,
    BsnsSerInfoMgr,
    DAY_SECONDS,
    ownAttr,
    RECHARGE_FIFTY_ID,
    RECHARGE_FIXED_PRICE_ID,
    RECHARGE_ONE_ID,
    RECHARGE_TEN_ID,
    RECHARGE_TWENTY_ID,
    SerTimeMgr,
} from '#game';

/** Activity type, package, gift, and the server's day on which it is on sale. */
type Offer = readonly [activity: number, pkg: number, gift: number, day: number];

/** The gift at a fixed price, then one offer for each day. */
export const EIGHT_DAY_OFFERS: readonly Offer[] = [
    [0, RECHARGE_FIXED_PRICE_ID, 650008, 1],
    [98, RECHARGE_ONE_ID, 650000, 1],
    [98, RECHARGE_ONE_ID, 650001, 2],
    [98, RECHARGE_ONE_ID, 650002, 3],
    [99, RECHARGE_TEN_ID, 650003, 4],
    [99, RECHARGE_TEN_ID, 650004, 5],
    [100, RECHARGE_TWENTY_ID, 650005, 6],
    [100, RECHARGE_TWENTY_ID, 650006, 7],
    [101, RECHARGE_FIFTY_ID, 650007, 8],
];
const ELSE: Offer = [0, RECHARGE_FIFTY_ID, 650000, 1];
const DAYS = 8;

/** One recharge package for each of the first eight days, and a gift at a fixed price for all of them, which counts as day 0. */
export class EightDayRechargeMgr {
    static get Ins(): EightDayRechargeMgr {
        return Ins(EightDayRechargeMgr);
    }

    IsValid(): boolean {
        return !BsnsSerInfoMgr.Ins.isOverEDay;
    }

    GetCanGetFlag(day: number): boolean {
        return BitTest(ownAttr(ATTR.eightDayClaimable), day);
    }
    GetIsGotFlag(day: number): boolean {
        return BitTest(ownAttr(ATTR.eightDayTaken), day);
    }

    /** A package is paid, and its reward not taken. */
    hasAward(): boolean {
        return EIGHT_DAY_OFFERS.some((_, day) => this.GetCanGetFlag(day) && !this.GetIsGotFlag(day));
    }

    /**
     * Shown while a day's reward has not been taken, or that of the gift at a fixed price waits. What was paid for and not claimed comes by
     * mail after the last day.
     */
    IsShow(): boolean {
        return this.IsValid() && EIGHT_DAY_OFFERS.some((_, day) => !this.GetIsGotFlag(day) && (day > 0 || this.GetCanGetFlag(day)));
    }

    GetActType(day: number): number {
        return (EIGHT_DAY_OFFERS[day] ?? ELSE)[0];
    }
    GetAddRType(day: number): number {
        return (EIGHT_DAY_OFFERS[day] ?? ELSE)[1];
    }
    GetGiftId(day: number): number {
        return (EIGHT_DAY_OFFERS[day] ?? ELSE)[2];
    }
    GetExpDay(day: number): number {
        return (EIGHT_DAY_OFFERS[day] ?? ELSE)[3];
    }

    GetCurCType(): number {
        return BsnsSerInfoMgr.Ins.OpenDay;
    }
    GetCurActType(): number {
        return this.GetActType(this.GetCurCType());
    }

    /** Seconds. Only today's offer has any, and the gift at a fixed price until the last day ends. */
    GetLeftTime(day = 0): number {
        const today = this.GetCurCType();
        if (!this.IsValid() || (day && this.GetExpDay(day) !== today)) return 0;
        const moreDays = day ? 0 : DAYS - today;
        return Math.max(0, moreDays * DAY_SECONDS + SerTimeMgr.Ins.getLeftTimeToday());
    }
}
