/*
 * Registers an award window whose behaviour comes wholly from its base class, with its own id,
 * skin and layer.
 */
import { Ins } from '#core';
import { DEPTH, WND, WndSwapSettleBase } from '#game';

/** The award window of gain method 190. */
export class WndSwapSettleSecond extends WndSwapSettleBase {
    static get Ins(): WndSwapSettleSecond {
        return Ins(WndSwapSettleSecond);
    }
    static wnd = { id: WND.drawResultSecond, skin: 'Settle_swapSkin', zVal: DEPTH.award, need_black: true };
}
