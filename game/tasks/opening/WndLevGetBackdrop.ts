import { Ins, SIZE_RULE, UIMgr } from '#core';
import { WND, WndBase } from '#game';
import type { SystemOpenedBackSkin } from '#types';

/** Darkens the screen behind the show of a new system. A tap ends the show. */
export class WndLevGetBackdrop extends WndBase<SystemOpenedBackSkin> {
    static get Ins(): WndLevGetBackdrop {
        return Ins(WndLevGetBackdrop);
    }
    static wnd = { id: WND.systemOpenedBackdrop, skin: 'system_opened_backSkin', adapter: SIZE_RULE.stage };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('shade', () => UIMgr.Ins.CloseWindow(WND.systemOpened));
    }
}
