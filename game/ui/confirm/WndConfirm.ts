import { Ins } from '#core';
import { DEPTH, WND, WndConfirmBase } from '#game';

/** Asks the player, or tells something that must be read. */
export class WndConfirm extends WndConfirmBase {
    static get Ins(): WndConfirm {
        return Ins(WndConfirm);
    }
    static wnd = { id: WND.confirm, skin: 'ConfirmSkin', zVal: DEPTH.confirm, need_black: true };

    protected override readonly wndID = WND.confirm;
}
