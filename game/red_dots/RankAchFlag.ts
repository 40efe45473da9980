import { Ins } from '#core';

/** Red dots of the rank rewards. */
export class RankAchFlag {
    static get Ins(): RankAchFlag {
        return Ins(RankAchFlag);
    }

    /** @stub red_dots */
    GetFlagByHtype(_mainType: number): boolean {
        return false;
    }
}
