import { Ins } from '#core';
import { DEPTH, WND, WndBase } from '#game';
import type { NetWaitSkin } from '#types';

/** The server has not answered for a while; it may still do so. */
export class WndNetWait extends WndBase<NetWaitSkin> {
    static get Ins(): WndNetWait {
        return Ins(WndNetWait);
    }
    static wnd = { id: WND.networkWait, skin: 'NetWaitSkin', zVal: DEPTH.networkWait };
}
