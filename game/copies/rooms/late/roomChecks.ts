import { ACT_TYPE, ATTR, BattleMgr, MainCommon, ownAttr, s_map, ui, WndBag } from '#game';
import { CheckTeamCopyLevOK, MissionTeamMgr } from '#late';
import { TEXT } from '#texts';

/** Team copies, whose battles are counted each day. */
export const TEAM_COPIES: readonly number[] = [
    ACT_TYPE.teamCopy,
    ACT_TYPE.guildCopy,
    ACT_TYPE.seniorTeamCopy,
    ACT_TYPE.marriageCopy,
    ACT_TYPE.festivalCopy,
];

/** Maps of other activities have counts of their own. */
export function hasBattlesLeft(mapId: number): boolean {
    const type = s_map.Ins.GetActTypeById(mapId);
    return !TEAM_COPIES.includes(type) || MissionTeamMgr.Ins.GetLeftTimes(type) > 0;
}

/** Whether the player may fight a team copy's map now; if not, a toast says why. */
export function canFightTeamMap(mapId: number): boolean {
    const map = s_map.Ins.Query(mapId);
    if (!map) return false;
    if (!CheckTeamCopyLevOK(map, ownAttr(ATTR.level)))
        return ui.refuse(map.activity_type === ACT_TYPE.guildCopy ? TEXT.fightNeedsGuildLevel : TEXT.copyNeedsTeamLevel, map.needlev);
    if (!hasBattlesLeft(mapId)) return ui.refuse(TEXT.noTeamFightsLeft);
    return !BattleMgr.Ins.requests.refuseIfBusy();
}

/** Whether the bag has room for awards; if not, the player is asked to make some. */
export function hasRoomForAwards(): boolean {
    const has = WndBag.Ins.IsBagEnough();
    if (!has) MainCommon.BagUnenoughTips();
    return has;
}
