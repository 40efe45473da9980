import { Ins } from '#core';
import { AWARD_Z, WND, WndSwapSettleBase } from '#game';

/** The award window of gain method 190. */
export class WndSwapSettleSecond extends WndSwapSettleBase {
    static get Ins(): WndSwapSettleSecond {
        return Ins(WndSwapSettleSecond);
    }
    static wnd = { id: WND.drawResultSecond, skin: 'Settle_swapSkin', zVal: AWARD_Z, need_black: AWARD_Z };
}
