import { Ins } from '#core';
import { WND, WndBase } from '#game';
import type { ShareTipsSkin } from '#types';

/** Points at the platform's own menu, where a page can't start a share by itself. */
export class WndShareTips extends WndBase<ShareTipsSkin> {
    static get Ins(): WndShareTips {
        return Ins(WndShareTips);
    }
    static wnd = { id: WND.shareTips, skin: 'ShareTipsSkin', need_black: true };
}
