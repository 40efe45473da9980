import { Ins } from '#core';
import { WND, WndConfirmBase } from '#game';

/** Asks the player, or tells something that must be read. */
export class WndConfirm extends WndConfirmBase {
    static get Ins(): WndConfirm {
        return Ins(WndConfirm);
    }
    static wnd = { id: WND.confirm, skin: 'ConfirmSkin', zVal: 3, need_black: 29, ani: true };

    protected override readonly wndID = 29;
}
