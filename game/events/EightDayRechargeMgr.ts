import { Ins } from '#core';

/** One recharge package for each of the first eight days. */
export class EightDayRechargeMgr {
    static get Ins(): EightDayRechargeMgr {
        return Ins(EightDayRechargeMgr);
    }

    /** @stub events */
    IsValid(): boolean {
        return false;
    }

    /** @stub events */
    IsShow(): boolean {
        return false;
    }

    /** @stub events */
    GetLeftTime(_day: number): number {
        return 0;
    }
}
