// What the features' windows have to know when a battle of theirs begins.
import { UIMgr } from '#core';
import { ACT_TYPE, GOD_COPY_TYPES, MultiBattleInfoMgr, NAV_PAGE, TOP_TYPE, ui, WND, WndNavMgr, type s_map_item } from '#game';

const COMPANION_BOSS = 32;
/** What the boss banner is opened with when it names no boss. */
const ANY_BOSS = 999;

/** Activities that are fought in waves. */
const IN_WAVES: number[] = [ACT_TYPE.supplyCopy, ACT_TYPE.guildBattle, GOD_COPY_TYPES[0], ACT_TYPE.seniorTeamCopy];
/** Fights that are a series of battles. */
const OF_SEVERAL_TEAMS: number[] = [ACT_TYPE.godTrial, ACT_TYPE.serverWar, ACT_TYPE.weekendServerWar];
/** Pages of team copies. They open at the map that was fought last, or to which the player was called. */
export const TEAM_COPY_PAGES: Record<number, number | undefined> = {
    [ACT_TYPE.teamCopy]: WND.teamCopy,
    [ACT_TYPE.guildCopy]: WND.teamCopy,
    [ACT_TYPE.supplyCopy]: WND.supplyCopy,
    [ACT_TYPE.seniorTeamCopy]: WND.seniorTeamCopy,
    [ACT_TYPE.marriageCopy]: WND.marriageCopy,
    [ACT_TYPE.festivalCopy]: WND.equipmentTeamCopy,
};
/** Activities whose team stays together after it has left its room, and is strengthened by different jobs. */
export const KEEPS_TEAM: readonly number[] = [ACT_TYPE.teamCopy, ACT_TYPE.guildCopy, ACT_TYPE.seniorTeamCopy, ACT_TYPE.eliteCopy];
const OTHER_ROOMS: number[] = [ACT_TYPE.guildBattle, ACT_TYPE.yearBoss, COMPANION_BOSS, ACT_TYPE.eliteCopy, ...GOD_COPY_TYPES];

export function leaveActivityWindows({ id, activity_type: type }: s_map_item): void {
    const page = TEAM_COPY_PAGES[type];
    if (page) ui.callWndFn(page, 'SetDstMapID', id);
    // An equipment team goes on to the next boss.
    if ((page && type !== ACT_TYPE.festivalCopy) || OTHER_ROOMS.includes(type)) ui.callInsFn('MissionTeamMgr', 'OnLeaveRoom');
    if (KEEPS_TEAM.includes(type)) ui.callInsFn('MissionTeamMgr', 'setTeamState', true);
    if (type === ACT_TYPE.guildCopy && WndNavMgr.Ins.page === NAV_PAGE.guild) WndNavMgr.Ins.safeClose();
    if (type === ACT_TYPE.eightDayBoss) UIMgr.Ins.CloseWindow(WND.eightDayBoss);
}

export function announceMapBattle(map: s_map_item): void {
    if (IN_WAVES.includes(map.activity_type)) ui.openFor(WND.waveBanner, 1);
    else ui.openFor(WND.activityBossBanner, ANY_BOSS);
}

export function announcePlayerBattle(kind: number, topType: number, noShow: boolean): void {
    const { CurRound } = MultiBattleInfoMgr.Ins;
    if (kind === ACT_TYPE.guildBattle || topType === TOP_TYPE.guildBattle) ui.callInsFn('MissionTeamMgr', 'OnLeaveRoom');
    else if (kind === ACT_TYPE.chipFight) ui.callInsFn('ChipPKMgr', 'close4Battle');
    else if (kind === ACT_TYPE.chipRetake) ui.callInsFn('ChipPKMgr', 'close4RetakeBattle');
    else if (OF_SEVERAL_TEAMS.includes(kind) && CurRound && !noShow) ui.openFor(WND.seriesBanner, CurRound + 1);
}
