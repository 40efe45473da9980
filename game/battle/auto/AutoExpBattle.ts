import { Ins } from '#core';
import {
    ACT_TYPE,
    AutoBattleBase,
    AutoBattleMgr,
    BattleMgr,
    MapMonsMgr,
    PlayerMainMgr,
    RING,
    RUN_FOR,
    s_achieve,
    WndBattleChatEx,
} from '#game';

/** Sends the hero from one experience boss to the next. */
export class AutoExpBattle extends AutoBattleBase {
    static get Ins(): AutoExpBattle {
        return Ins(AutoExpBattle);
    }

    override holdTime = 3000;

    /** The team's own fights on the stage pause meanwhile. They go on while no boss is there, or while the player does something else. */
    get isHunting(): boolean {
        return WndBattleChatEx.Ins.IsAutoExp && !!MapMonsMgr.Ins.GetFstMons() && !AutoBattleMgr.Ins.isPlayerBusy();
    }

    /** The hero is on his way to a boss, or fights. */
    private get isUnderWay(): boolean {
        return PlayerMainMgr.Ins.IsHeroBusy() || !BattleMgr.Ins.CanAutoDoTask();
    }

    /** The hunt ends once the day's award is claimed, or it would buy stars again after midnight. */
    override OnUpdTimer(): void {
        if (s_achieve.Ins.isFinishLast(RING.monsters)) WndBattleChatEx.Ins.stopHunt();
        else super.OnUpdTimer();
    }

    protected override rests(): boolean {
        return this.isUnderWay || super.rests();
    }

    override GetTimerCD(): number {
        return this.isHunting && !this.isUnderWay ? super.GetTimerCD() : -1;
    }

    override CheckBattleType(kind: number): boolean {
        return kind === ACT_TYPE.expBoss;
    }

    override OnceCDOK(): void {
        const monsters = MapMonsMgr.Ins,
            place = monsters.GetFstMons();
        this.OnEndBattle();
        if (place) PlayerMainMgr.Ins.RunToFor(place.wX, place.wY, RUN_FOR.expBoss, monsters.GetMonsInfo(place.mSvrId), place.mSvrId);
    }

    /** The panel's switch goes off with the mode. */
    override EndLsn(): void {
        super.EndLsn();
        if (WndBattleChatEx.Ins.IsAutoExp) WndBattleChatEx.Ins.onStopExpBattle();
    }
}
