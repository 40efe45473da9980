import { Ins } from '#core';
import { DEPTH, WND, WndSwapSettleBase } from '#game';

/** The award window. */
export class WndSwapSettle extends WndSwapSettleBase {
    static get Ins(): WndSwapSettle {
        return Ins(WndSwapSettle);
    }
    static wnd = { id: WND.drawResult, skin: 'Settle_swapSkin', zVal: DEPTH.award, need_black: true };
}
