import { Ins } from '#core';
import { AWARD_Z, WND, WndSwapSettleBase } from '#game';

/** The award window. */
export class WndSwapSettle extends WndSwapSettleBase {
    static get Ins(): WndSwapSettle {
        return Ins(WndSwapSettle);
    }
    static wnd = { id: WND.drawResult, skin: 'Settle_swapSkin', zVal: AWARD_Z, need_black: AWARD_Z };
}
