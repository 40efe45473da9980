import { Ins } from '#core';
import { CARD_KIND, WND } from '#game';
import { WndTwelveSysBase } from '#late';

/** The rank of the wedding ring. */
export class WndWeddingRing extends WndTwelveSysBase {
    static override get Ins(): WndWeddingRing {
        return Ins(WndWeddingRing);
    }
    static override wnd = { id: WND.weddingRing, skin: 'GrowthLineSkin' };

    override heroType: number = CARD_KIND.ring;
}
