import { Ins } from '#core';

/** The towers that players climb. @stub copies */
export class SendaiMgr {
    static get Ins(): SendaiMgr {
        return Ins(SendaiMgr);
    }

    /** Floor reached; 60 is the god trial. */
    GetCurFloor(_activityType: number): number {
        return 0;
    }

    /** @stub copies */
    isBattleReplay = false;

    /** @stub copies */
    IsMultiBattle = false;
}
