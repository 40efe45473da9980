import type { DisplayObjectContainer } from '#engine';
import { Ins } from '#core';

/** Gains that fly up. */
export class AttrFlyWndMgr {
    static get Ins(): AttrFlyWndMgr { return Ins(AttrFlyWndMgr); }

    Init(_layer: DisplayObjectContainer): void {}
}
