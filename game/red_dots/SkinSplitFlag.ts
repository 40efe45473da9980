import { Ins } from '#core';

/** Red dot of spare looks that can be split. */
export class SkinSplitFlag {
    static get Ins(): SkinSplitFlag {
        return Ins(SkinSplitFlag);
    }

    /** @stub red_dots */
    Notify(): void {}
}
