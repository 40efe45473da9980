import { UIMgr } from '#core';
import {
    ACT_TYPE,
    AMDynInfoMgr,
    AutoBattleMgr,
    BATTLE_STEP,
    BATTLE_TYPE,
    BattleMgr,
    JUMP,
    leadBack,
    MSB_PK_3ROUND_SWITCHER,
    MultiBattleInfoMgr,
    SendaiMgr,
    TOP_TYPE,
    TROOP,
    UIFlyWndMgr,
    WND,
    type Gains,
} from '#game';
import { TEXT } from '#texts';

const FOUGHT_BY_THREE_TEAMS: number[] = [ACT_TYPE.serverWar, ACT_TYPE.weekendServerWar];

function resume(): void {
    BattleMgr.Ins.ClearBossBox();
    BattleMgr.Ins.ResetBattleRun();
}

/** The result window of a battle against players; 0 for a single fight won in the god trial, which goes straight on. */
export function windowAgainstPlayers(battle: BattleMgr): number {
    if (battle.GetBattleTypeEx() === TOP_TYPE.mine) return WND.mineBattleResult;
    if (battle.GetBattleTypeEx() === TOP_TYPE.vie) return WND.vieBattleResult;
    if (MSB_PK_3ROUND_SWITCHER && FOUGHT_BY_THREE_TEAMS.includes(battle.EType)) return WND.multiTeamResult;
    if (battle.EType === ACT_TYPE.guildRace) return WND.guildRaceResult;
    if (battle.EType === ACT_TYPE.godTrial) return SendaiMgr.Ins.IsMultiBattle ? WND.trialResult : battle.isWin ? 0 : WND.battleResult;
    if (battle.EType === ACT_TYPE.mineFight) return WND.mineResult;
    const { trupType } = MultiBattleInfoMgr.Ins;
    if (trupType === TROOP.serverWar) return WND.multiTeamResult;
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
        if (mapType === ACT_TYPE.guildKillTask) {
            resume();
            return UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.challengeOverWithoutAward);
        }
    }
    SendaiMgr.Ins.isBattleReplay = false;
    if (!(battle.CheckInUnNorBattle() || battle.CheckBattleStep(BATTLE_STEP.result)) || battle.GetBattleType() === BATTLE_TYPE.petCatch)
        return UIFlyWndMgr.Ins.toastFight(toast);
    if (battle.isClimbFight) return void open(WND.climbingResult);
    if (battle.GetBattleType() === BATTLE_TYPE.player) {
        const id = windowAgainstPlayers(battle);
        if (id) return void open(id);
        toast();
        resume();
        AutoBattleMgr.Ins.comeBack(ACT_TYPE.godTrial, () => {
            open(WND.mainCity);
            leadBack(JUMP.trialTower);
        });
    } else if (mapType === ACT_TYPE.mineMap) {
        open(WND.mineBattleResult);
    } else if (mapType === ACT_TYPE.areaBoss) {
        open(WND.huntResult);
    } else if (battle.isActivityBattle && battle.hasAward) {
        if (!battle.isWin || !battle.canSkipResult(mapType)) return void open(WND.battleResult);
        toast();
        resume();
    }
}
