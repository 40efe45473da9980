import { Ins } from '#core';

/** Red dot of the month card. @stub recharge */
export class MonthCardFlag {
    static get Ins(): MonthCardFlag {
        return Ins(MonthCardFlag);
    }

    Notify(): void {}
}
