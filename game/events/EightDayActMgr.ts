import { Ins } from '#core';

/** The activity of the first eight days. @stub events */
export class EightDayActMgr {
    static get Ins(): EightDayActMgr {
        return Ins(EightDayActMgr);
    }

    initActInfo(): void {}

    /** @stub events */
    QueryTopActType(): number {
        return 0;
    }
}
