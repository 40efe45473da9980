import { Ins } from '#core';

/** The season pass. @stub events */
export class SwlMgr {
    static get Ins(): SwlMgr {
        return Ins(SwlMgr);
    }

    readonly lev_info = { lev: 0, exp: 0 };
    readonly award_info = { got_base_lev: 0, got_advance_lev: 0, has_buy_unlocked: false };

    /** The advanced pass is bought. */
    get has_advance_unlocked(): boolean {
        return this.award_info.has_buy_unlocked;
    }
}
