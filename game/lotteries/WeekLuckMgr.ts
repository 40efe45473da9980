import { Ins, type InBuffer } from '#core';

/** The cards of the week's luck. @stub lotteries */
export class WeekLuckMgr {
    static get Ins(): WeekLuckMgr {
        return Ins(WeekLuckMgr);
    }

    ParseLuckInfos(_r: InBuffer): void {}
}
