import { Ins } from '#core';

/** The window of the guide. */
export class WndGuide2 {
    static get Ins(): WndGuide2 {
        return Ins(WndGuide2);
    }

    /** Begins the achievement guide, unless it is over. */
    BegAchGuide(): void {}
}
