import { Ins } from '#core';

/** The experience team. */
export class ExpTeamMgr {
    static get Ins(): ExpTeamMgr {
        return Ins(ExpTeamMgr);
    }

    getSpdUpTimes(_rank: number): number {
        return 0;
    }
}
