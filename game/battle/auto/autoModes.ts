import { ACT_TYPE, FmlMapMonsMgr, KEEPS_TEAM, MONSTER_KIND, TreasureMapMgr, ui, WND, WndBattleChatEx } from '#game';

interface AutoMode {
    isOn(): unknown;
    /** Ends the mode after some refusals. Missing for rooms, whose captains ask again on purpose, and where one refusal ends it. */
    end?(): unknown;
}

const stageBosses: AutoMode = {
    isOn: () => WndBattleChatEx.Ins.autoBoss,
    end: () => WndBattleChatEx.Ins.CloseAutoboss(),
};
const isCounting = (countdown: 'GetAutoLogT' | 'GetAutoLogFT') => (ui.callInsFn('MissionTeamMgr', countdown) ?? -1) >= 0;
/** On while a captain's countdown runs, or when the countdown of the list has put the player into a room. */
const room: AutoMode = {
    isOn: () => isCounting('GetAutoLogT') || isCounting('GetAutoLogFT') || ui.callInsFn('MissionTeamMgr', 'GetLastBuildFlag') === false,
};

const ROOM_TYPES = [
    ...KEEPS_TEAM,
    ACT_TYPE.festivalCopy,
    ACT_TYPE.marriageCopy,
    ACT_TYPE.supplyCopy,
    ACT_TYPE.petDungeon,
    ACT_TYPE.yearBoss,
    ACT_TYPE.guildBattle,
];

/** Modes of features that fight again and again in a way of their own, by the kind of the fights. `AutoBattleMgr` knows the others. */
export const AUTO_MODES: Record<number, AutoMode | undefined> = {
    [ACT_TYPE.stageBoss]: stageBosses,
    [ACT_TYPE.guideBoss]: stageBosses,
    [ACT_TYPE.expBoss]: { isOn: () => WndBattleChatEx.Ins.IsAutoExp, end: () => WndBattleChatEx.Ins.onStopExpBattle() },
    [ACT_TYPE.treasureTask]: {
        isOn: () => TreasureMapMgr.Ins.CheckAuto(MONSTER_KIND.treasure),
        end: () => ui.callInsFn('WndTreasureMap', 'setAuto', false),
    },
    [ACT_TYPE.guildKillTask]: {
        isOn: () => FmlMapMonsMgr.Ins.CheckAuto(MONSTER_KIND.guildKill),
        end: () => ui.callInsFn('WndFamilyAct', 'setAuto', MONSTER_KIND.guildKill, false),
    },
    [ACT_TYPE.circleBoss]: { isOn: () => ui.callWndFn(WND.godRelic, 'isAutoFight') },
    [ACT_TYPE.circleBoss2]: { isOn: () => ui.callInsFn('WndCatchGho', 'isAutoFight') },
    ...Object.fromEntries(ROOM_TYPES.map(it => [it, room])),
};
