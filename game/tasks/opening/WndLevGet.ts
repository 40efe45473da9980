import { Ins } from '#core';

/** Presents a system that has just opened. */
export class WndLevGet {
    static get Ins(): WndLevGet {
        return Ins(WndLevGet);
    }

    /** @stub tasks */
    CheckOpen(_show = true): void {}
}
