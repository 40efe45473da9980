// Where a result window leads back to: the window from which the battle was started.
import {
    ACT_TYPE,
    ActOpFunc,
    AutoBattleMgr,
    BATTLE_TYPE,
    BattleMgr,
    COPY_TAB,
    ELEMENT_TRIAL_TYPES,
    GOD_COPY_TYPES,
    JUMP,
    leadBack,
    openGuild,
    PVP_TAB,
    RANK_TYPE,
    s_map,
    TEAM_TAB,
    TOP_TYPE,
    ui,
    WAR_TAB,
    WND,
    WndBattleChatEx,
    GO_TYPE,
} from '#game';

/** @param map the one that was fought on; 0 for none */
type Return = (battle: { won: boolean; isMine: boolean; map: number }) => unknown;

export const isArenaTop = (top: number): boolean => top === TOP_TYPE.arena || (top >= TOP_TYPE.gloryWithBuff && top <= TOP_TYPE.gloryLast);
export const isWeeklyTop = (top: number): boolean => top === TOP_TYPE.weeklyWar || top === TOP_TYPE.weeklyWar2;

const toMine = () => ui.openFor(WND.mineMap);
const toGuildBattle = (againstPlayers: boolean) => ui.callInsFn('FmlBattleMgr', 'openAfterBattle', againstPlayers);
const generalOnly =
    (then: Return): Return =>
    battle =>
        battle.isMine || then(battle);

function toTimedActivities(): void {
    ui.openFor(WND.mainCity);
    ui.openFor(WND.timedActivityHub);
}

function toContend(): void {
    openGuild();
    ui.openFor(WND.guildContend);
}

function afterPlayers(top: number, kind: number, isMine: boolean): unknown {
    if (top === TOP_TYPE.arena) return ui.openFor(WND.pvpHub, PVP_TAB.arena);
    if (isArenaTop(top)) return ui.openFor(WND.pvpHub, PVP_TAB.glory, top - RANK_TYPE.glory + 1);
    if (top === TOP_TYPE.mine) return toMine();
    if (top === TOP_TYPE.vie && !isMine) return [WND.vieBattle, WND.vieBattleAltar].forEach((id: number) => ui.openFor(id));
    if (kind === ACT_TYPE.guildBattle || top === TOP_TYPE.guildBattle) return toGuildBattle(true);
    if (isWeeklyTop(top)) return ui.openFor(WND.serverWarHub, WAR_TAB.weekly);
    if (kind === ACT_TYPE.dartRob) {
        if (!isMine && ui.callInsFn('DartInfoMgr', 'cameFromHub')) toTimedActivities();
        return leadBack(JUMP.escortRob);
    }
    if (!isMine) {
        if (kind === ACT_TYPE.chipFight) return ui.callInsFn('ChipPKMgr', 'open4Battle');
        if (kind === ACT_TYPE.chipRetake) return ui.callInsFn('ChipPKMgr', 'open4RetakeBattle');
        if (kind === ACT_TYPE.contendFort) return toContend();
        if (kind === ACT_TYPE.godTrial) return leadBack(JUMP.trialTower);
    }
    return ui.openFor(WND.serverWarHub, WAR_TAB.war);
}

/** By the activity type of the map. */
const afterMap = (): Record<number, Return | undefined> => ({
    [ACT_TYPE.materialCopy]: () =>
        ui.openFor(WND.activityMapHub, ui.callInsFn('WndActivityMap', 'is12material') ? COPY_TAB.materials : COPY_TAB.first),
    [ACT_TYPE.personalBoss]: () => ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss),
    [ACT_TYPE.areaBoss]: () => leadBack(JUMP.bossHall),
    [ACT_TYPE.expBoss]: generalOnly(({ won }) => {
        if (!won) WndBattleChatEx.Ins.onStopExpBattle();
        WndBattleChatEx.Ins.IsBattleExp = false;
    }),
    [ACT_TYPE.petChallenge]({ won, map }) {
        ui.callInsFn('WndPetChallenge', 'SetMapInfo', map && map + Number(won));
        ui.openFor(WND.activityMapHub, COPY_TAB.petChallenge);
    },
    [ACT_TYPE.equipmentCopy]: () => ui.openFor(WND.activityMapHub, COPY_TAB.equipment),
    [ACT_TYPE.teamCopy]: () => ui.openFor(WND.teamHub, TEAM_TAB.team),
    [ACT_TYPE.guildCopy]: () => ui.callInsFn('WndFamilyMain', 'onCopy'),
    [ACT_TYPE.supplyCopy]: ({ won, map }) => map && ui.openFor(WND.teamHub, TEAM_TAB.supplyMap, won ? s_map.Ins.NextFight(map) : map),
    [ACT_TYPE.eightDayBoss]: () => ui.openFor(WND.eightDayBoss),
    [ACT_TYPE.guildBattle]: () => toGuildBattle(false),
    [ACT_TYPE.yearBoss]: () => ui.openFor(WND.yearBoss),
    [ACT_TYPE.festivalCopy]: () => ui.openFor(WND.teamHub, TEAM_TAB.equipment),
    ...Object.fromEntries(
        GOD_COPY_TYPES.map((type): [number, Return] => [type, ({ map }) => map && ui.openFor(WND.teamHub, TEAM_TAB.gods)]),
    ),
    [ACT_TYPE.vieGuard]: generalOnly(() => {
        toTimedActivities();
        ui.callInsFn('WndSSJS', 'OpenFor', 1);
    }),
    [ACT_TYPE.activityBoss]: () => ActOpFunc(GO_TYPE.openingBoss),
    [ACT_TYPE.worldBoss]({ map }) {
        leadBack(JUMP.worldBoss);
        if (map) ui.openFor(WND.worldBossDetail, map);
    },
    [ACT_TYPE.circleBoss]: () => ui.openFor(WND.godRelic, ACT_TYPE.circleBoss),
    [ACT_TYPE.circleBoss2]: () => ui.openFor(WND.secondCircleBoss, ACT_TYPE.circleBoss2),
    [ACT_TYPE.shipDart]: () => leadBack(JUMP.escort),
    [ACT_TYPE.seniorTeamCopy]: () => leadBack(JUMP.seniorCopy),
    [ACT_TYPE.godTrial]: ({ isMine }) => isMine && leadBack(JUMP.trialTower),
    [ACT_TYPE.marriageCopy]: () => leadBack(JUMP.marriageCopy),
    ...Object.fromEntries(ELEMENT_TRIAL_TYPES.map((type, i) => [type, () => leadBack(JUMP.firstElementTrial + i)])),
    [ACT_TYPE.mineMap]: toMine,
    [ACT_TYPE.eliteCopy]: () => ui.openFor(WND.eliteCopy, 0),
    [ACT_TYPE.expedition]: generalOnly(() => ui.callInsFn('VQExpeditionMgr', 'CheckEnd')),
    [ACT_TYPE.contendLadder]: generalOnly(toContend),
    [ACT_TYPE.contendFort]: generalOnly(toContend),
    [ACT_TYPE.petDungeon]: generalOnly(() => ui.openFor(WND.petDungeonHub)),
});

/** @param isMine the mine's result window, which knows fewer ways */
export function returnFromBattle(won: boolean, isMine: boolean): void {
    const battle = BattleMgr.Ins,
        kind = battle.EType,
        top = battle.GetBattleTypeEx(),
        back = afterMap()[battle.GetAttMapType()],
        map = battle.GetCurActMapData()?.id ?? 0,
        isAgainstPlayers = battle.GetBattleType() === BATTLE_TYPE.player;
    AutoBattleMgr.Ins.comeBack(kind, () => (isAgainstPlayers ? afterPlayers(top, kind, isMine) : back?.({ won, isMine, map })));
}
