import { UIMgr } from '#core';
import {
    AMDynInfoMgr,
    BattleMgr,
    CfgOpFunc,
    MSB_PK_3ROUND_SWITCHER,
    MultiBattleInfoMgr,
    SendaiMgr,
    UIFlyWndMgr,
    WND,
    type Gains,
} from '#game';

const TYPE = { players: 1, quiet: 3 };
const TYPE_EX = { mine: 1000, vie: 124 };
const KIND = { threeTeams: [22, 25], godTrial: 60, guildRace: 89, mine: 94 };
const MAP_TYPE = { hunt: 6, withoutAward: 18, mine: 81 };
const TROOP = { threeTeams: 1, guildRace: 2 };
const LAST_STEP = 7;
const JUMP_TO_TRIAL = 282;

function resume(): void {
    BattleMgr.Ins.ClearBossBox();
    BattleMgr.Ins.ResetBattleRun();
}

/** The result window of a battle against players; 0 for a single fight of the god trial, which has none. */
function windowAgainstPlayers(battle: BattleMgr): number {
    if (battle.GetBattleTypeEx() === TYPE_EX.mine) return WND.mineBattleResult;
    if (battle.GetBattleTypeEx() === TYPE_EX.vie) return WND.vieBattleResult;
    if (MSB_PK_3ROUND_SWITCHER && KIND.threeTeams.includes(battle.EType)) return WND.multiTeamResult;
    if (battle.EType === KIND.guildRace) return WND.guildRaceResult;
    if (battle.EType === KIND.godTrial) return SendaiMgr.Ins.IsMultiBattle ? WND.trialResult : 0;
    if (battle.EType === KIND.mine) return WND.mineResult;
    const { trupType } = MultiBattleInfoMgr.Ins;
    if (trupType === TROOP.threeTeams) return WND.multiTeamResult;
    return trupType === TROOP.guildRace ? WND.guildRaceResult : WND.battleResult;
}

/** Opens the result window of the battle that has just ended, or toasts its gains. */
export function showBattleResult(gains: Gains): void {
    const battle = BattleMgr.Ins,
        mapType = battle.GetAttMapType(),
        toast = () => AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains),
        open = (id: number) => UIMgr.Ins.OpenWindow(id);
    if (!Object.keys(gains).length) {
        if (!battle.hasAward) return;
        if (mapType === MAP_TYPE.withoutAward) {
            resume();
            return UIFlyWndMgr.Ins.openSuccessTipWindow2(10100190);
        }
    }
    SendaiMgr.Ins.isBattleReplay = false;
    if (!(battle.CheckInUnNorBattle() || battle.CheckBattleStep(LAST_STEP)) || battle.GetBattleType() === TYPE.quiet) return toast();
    if (battle.GetBattleType() === TYPE.players) {
        const id = windowAgainstPlayers(battle);
        if (id) return void open(id);
        toast();
        resume();
        open(WND.mainCity);
        CfgOpFunc(JUMP_TO_TRIAL);
    } else if (mapType === MAP_TYPE.mine) {
        open(WND.mineBattleResult);
    } else if (mapType === MAP_TYPE.hunt) {
        open(WND.huntResult);
    } else if (battle.isActivityBattle && battle.hasAward) {
        if (!battle.isWin || !battle.canSkipResult(mapType)) return void open(WND.battleResult);
        toast();
        resume();
    }
}
