import { Ins } from '#core';
import type { CardPointChgInfo } from '#game';

/** Shows what a card's points have gained. */
export class CardPointChgMgr {
    static get Ins(): CardPointChgMgr {
        return Ins(CardPointChgMgr);
    }

    ShowValChg(_info: CardPointChgInfo): boolean {
        return false;
    }
}
