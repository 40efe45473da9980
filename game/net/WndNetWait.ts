import { Ins } from '#core';
import { WndBase } from '#game';
import type { NetWaitSkin } from '#types';

/** The server has not answered for a while; it may still do so. */
export class WndNetWait extends WndBase<NetWaitSkin> {
    static get Ins(): WndNetWait {
        return Ins(WndNetWait);
    }
    static wnd = { id: 25, skin: 'NetWaitSkin', zVal: 2 };
}
