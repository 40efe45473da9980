import { Ins } from '#core';

/** The player's own activities. */
export class ActivityMgr {
    static get Ins(): ActivityMgr {
        return Ins(ActivityMgr);
    }

    /** @stub events */
    CanGet(): boolean {
        return false;
    }

    /** @stub events */
    GetLeft(_activity: number): number {
        return 0;
    }

    /** The world level. @stub events */
    WLev = 0;
    /** Its award is outside its hours; `tstr` names them, or the time until then. @stub events */
    CutDown = true;
    tstr = '';
}
