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

    // @stub copies
    /** Leaves the room, unless a battle of that kind is its own. */
    CheckLeave(_kind: number): void {}
    OnLeaveRoom(): void {}
    setTeamState(_state: number): void {}
    setCurTeamBuff(_buff: number): void {}

    /** @stub copies */
    getTeamState(): boolean {
        return false;
    }

    /** @stub copies */
    getCurTeamBuff(): boolean {
        return false;
    }
}
