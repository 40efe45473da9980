import { Ins } from '#core';
import { AttrFlyWndMgrBase } from '#game';

/** Shows what attributes have gained. */
export class AttrFlyWndMgr extends AttrFlyWndMgrBase {
    static get Ins(): AttrFlyWndMgr {
        return Ins(AttrFlyWndMgr);
    }
}
