import { Ins } from '#core';
import { AWARD_Z, WND, WndSwapSettleBase } from '#game';

/** The award window with a line of text, for gain method 202. */
export class WndSwapSettleWithText extends WndSwapSettleBase {
    static get Ins(): WndSwapSettleWithText {
        return Ins(WndSwapSettleWithText);
    }
    static wnd = { id: WND.drawResultWithText, skin: 'Settle_swapSkin', zVal: AWARD_Z, need_black: AWARD_Z };
}
