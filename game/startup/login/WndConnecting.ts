import { Ins } from '#core';
import { WND, WndBase } from '#game';
import type { LoadingConnectSkin } from '#types';

/** Covers the start screen while a server is being connected to. */
export class WndConnecting extends WndBase<LoadingConnectSkin> {
    static get Ins(): WndConnecting {
        return Ins(WndConnecting);
    }
    static wnd = { id: WND.connecting, skin: 'Loading_connectSkin', need_black: true, not_close: true };
}
