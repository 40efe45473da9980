import { Ins } from '#core';
import { GainShow, type CardPointChgInfo } from '#game';

/** Shows what a card's score has gained. */
export class CardPointChgMgr extends GainShow {
    static get Ins(): CardPointChgMgr {
        return Ins(CardPointChgMgr);
    }

    protected readonly showSkin = 'Pet_rankShow_Skin';
    protected readonly effect = 'ui_pingfen';

    /** False for what isn't a gain. A new one takes the place of the one that shows. */
    ShowValChg(info: CardPointChgInfo | null): boolean {
        return !!info?.isValid && this.showGain(info.curVal, info.chgVal);
    }
}
