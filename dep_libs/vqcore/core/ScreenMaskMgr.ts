import { Ins } from '#core';

/** Covers the whole screen for a moment. */
export class ScreenMaskMgr {
    static get Ins(): ScreenMaskMgr { return Ins(ScreenMaskMgr); }

    Init(): boolean {
        return true;
    }
}
