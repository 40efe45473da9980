import { Ins } from '#core';
import { DEPTH, WND, WndSwapSettleBase } from '#game';

/** The award window with a line of text, for gain method 202. */
export class WndSwapSettleWithText extends WndSwapSettleBase {
    static get Ins(): WndSwapSettleWithText {
        return Ins(WndSwapSettleWithText);
    }
    static wnd = { id: WND.drawResultWithText, skin: 'Settle_swapSkin', zVal: DEPTH.award, need_black: true };
}
