import { Ins } from '#core';

/** Who sits on a seat of a room. */
export interface RoomMember {
    readonly isOcp: boolean;
    readonly isCaptain: boolean;
    readonly lookface: number;
    readonly uid: number;
    readonly name: string;
    readonly lev: number;
    readonly power: number;
}

/** Rooms of three for team copies. */
export class MissionTeamMgr {
    static get Ins(): MissionTeamMgr {
        return Ins(MissionTeamMgr);
    }

    /** @stub copies */
    readonly MyRoomID: number = 0;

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
    SetLastBuildFlag(_isOwn: boolean): void {}
    SetAutoLogT(_isTimed: boolean): void {}
    ReqBattle(): void {}
    setTeamState(_state: number): void {}
    setCurTeamBuff(_buff: number): void {}

    /** @stub copies */
    GetMemInfoAt(_seat: number): RoomMember | undefined {
        return undefined;
    }

    /** @stub copies */
    getTeamState(): boolean {
        return false;
    }

    /** @stub copies */
    getCurTeamBuff(): boolean {
        return false;
    }
}
