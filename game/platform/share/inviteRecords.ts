import { flag, i64, MsgRecord, text, u16, u32, u8 } from '#core';
import { ACT_TYPE, INVITE_TASK, s_map } from '#game';

/** `nMapID` is his floor of the god trial, `nTime` the server second at which he joined. */
export class InvitedUserInfo extends MsgRecord({ uid: i64, nLevel: u16, nMapID: u32, nTime: u32 }) {}
export class InvitedUserLook extends MsgRecord({ userid: i64, lookface: u32, name: text(u8) }) {}
export class InviteTaskRecord extends MsgRecord({ type: u8, phase: u32, u32RecvTimes: u32 }) {}
/** The level reward for the invited player at a place of the list, counted from 1. */
export class LevelRewardRecord extends MsgRecord({ order: u16, getFlag: flag }) {}

/** The floor of a map of the god trial; 0 for any other map. */
export const trialFloor = (map: number): number => s_map.Ins.GetMapIndex(ACT_TYPE.godTrial, map);

/** How many invited players count for a task. A map counts only for those who joined since the activity began. */
export function countInvited(
    users: readonly Pick<InvitedUserInfo, 'nLevel' | 'nMapID' | 'nTime'>[],
    kind: number,
    phase: number,
    activityStart: number,
): number {
    return users.filter(user =>
        kind === INVITE_TASK.level ? user.nLevel >= phase : user.nTime >= activityStart && trialFloor(user.nMapID) >= trialFloor(phase),
    ).length;
}
