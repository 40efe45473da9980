import { ACT_TYPE, ELEMENT_TRIAL_TYPES, FmlMapMonsMgr, KEEPS_TEAM, MONSTER_KIND, TreasureMapMgr, ui, WND, WndBattleChatEx } from '#game';

interface AutoMode {
    isOn(): unknown;
    /** Missing for rooms, whose captains ask again on purpose, and for others that end with a single refusal. */
    end?(): unknown;
}

const stageBosses: AutoMode = {
    isOn: () => WndBattleChatEx.Ins.autoBoss,
    end: () => WndBattleChatEx.Ins.CloseAutoboss(),
};
const elementTrial: AutoMode = {
    isOn: () => ui.callInsFn('WndGodTrialElement', 'getAutoBoss'),
    end: () => ui.callInsFn('WndGodTrialElement', 'setAutoBossBase', false),
};
const isCounting = (countdown: 'GetAutoLogT' | 'GetAutoLogFT') => (ui.callInsFn('MissionTeamMgr', countdown) ?? -1) >= 0;
/** The captain's countdowns begin the fights, or the player has joined the room by himself. */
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

/** What fights again and again without a tap, by the kind of the fights. */
export const AUTO_MODES: Record<number, AutoMode | undefined> = {
    [ACT_TYPE.stageBoss]: stageBosses,
    [ACT_TYPE.guideBoss]: stageBosses,
    [ACT_TYPE.expBoss]: { isOn: () => WndBattleChatEx.Ins.IsAutoExp, end: () => WndBattleChatEx.Ins.onStopExpBattle() },
    [ACT_TYPE.godTrial]: {
        isOn: () => ui.callInsFn('WndGodTrial', 'getAutoBoss'),
        end: () => ui.callInsFn('WndGodTrial', 'setAutoBossBase', false),
    },
    [ACT_TYPE.petChallenge]: {
        isOn: () => ui.callInsFn('WndPetChallenge', 'IsAutoBOSS'),
        end: () => ui.callInsFn('WndPetChallenge', 'CloseAutoboss'),
    },
    [ACT_TYPE.serverWar]: {
        isOn: () => ui.callInsFn('SerWarAB', 'IsInAutoBattle') || ui.callInsFn('WndServerWarReady', 'GetIsInAutoBoss'),
        end() {
            ui.callInsFn('SerWarAB', 'EndLsn');
            ui.callInsFn('WndServerWarReady', 'CloseAutoboss');
        },
    },
    [ACT_TYPE.treasureTask]: {
        isOn: () => TreasureMapMgr.Ins.CheckAuto(MONSTER_KIND.treasure),
        end: () => ui.callInsFn('WndTreasureMap', 'setAuto', false),
    },
    [ACT_TYPE.guildKillTask]: {
        isOn: () => FmlMapMonsMgr.Ins.CheckAuto(MONSTER_KIND.guildKill),
        end: () => ui.callInsFn('WndFamilyAct', 'setAuto', MONSTER_KIND.guildKill, false),
    },
    [ACT_TYPE.expedition]: {
        isOn: () => ui.callInsFn('VQExpeditionMgr', 'wasAutoFight'),
        end: () => ui.callInsFn('WndExpeditionMain', 'endAuto'),
    },
    [ACT_TYPE.circleBoss]: { isOn: () => ui.callWndFn(WND.godRelic, 'isAutoFight') },
    [ACT_TYPE.circleBoss2]: { isOn: () => ui.callInsFn('WndCatchGho', 'isAutoFight') },
    ...Object.fromEntries(ELEMENT_TRIAL_TYPES.map(it => [it, elementTrial])),
    ...Object.fromEntries(ROOM_TYPES.map(it => [it, room])),
};
