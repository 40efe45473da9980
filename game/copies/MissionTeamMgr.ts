import { Ins } from '#core';

/** Rooms of three for team copies. */
export class MissionTeamMgr {
    static get Ins(): MissionTeamMgr {
        return Ins(MissionTeamMgr);
    }

    /** @stub copies */
    GetLeftTimes(_activityType: number): number {
        return 0;
    }

    /** @stub copies */
    GetTotalTimes(_activityType: number): number {
        return 0;
    }
}
