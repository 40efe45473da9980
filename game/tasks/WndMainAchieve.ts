import { Ins } from '#core';

/** The main screen's panel of the next achievement. */
export class WndMainAchieve {
    static get Ins(): WndMainAchieve {
        return Ins(WndMainAchieve);
    }

    OnLoginEnd(): void {}
}
