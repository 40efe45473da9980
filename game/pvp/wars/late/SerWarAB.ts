import { Ins, UIMgr } from '#core';
import { ACT_TYPE, AutoBattleMgr, BATTLE_STEP, BattleMgr, SER_WAR_PT_NUM, ui, WND } from '#game';
import { KFBattleMgr, ServerWarDataMgr, WindowFights, WndServerWarReady } from '#late';
import { TEXT } from '#texts';

/** The strongest target of a checkpoint, who is worth three stars. */
const STRONGEST = 2;

/** Fights at one checkpoint of the server war after the other. */
export class SerWarAB extends WindowFights {
    static get Ins(): SerWarAB {
        return Ins(SerWarAB);
    }

    override holdTime = 15000;
    override tipsID0: number = TEXT.autoFight;
    override tipsID: number = TEXT.autoFightIn;

    /** After each fight the next targets open before the checkpoints. */
    override wnd(): number {
        return UIMgr.Ins.IsWndVisible(WND.serverWarReady) ? WND.serverWarReady : WND.serverWar;
    }

    override CheckBattleType(kind: number): boolean {
        return kind === ACT_TYPE.serverWar;
    }

    override canGoOn(): boolean {
        const { idUser, nPhase } = ServerWarDataMgr.Ins.GetInfo();
        return KFBattleMgr.Ins.Iskfzopen() && !!idUser && nPhase < SER_WAR_PT_NUM;
    }

    override BegToLsn(): void {
        if (!KFBattleMgr.Ins.Iskfzopen()) ui.refuse(TEXT.serverWarHours);
        super.BegToLsn();
    }

    /** During a result the countdown goes on. */
    protected override rests(): boolean {
        return BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result) ? AutoBattleMgr.Ins.isPlayerBusy(this.wnd()) : super.rests();
    }

    override fight(): void {
        const target = ServerWarDataMgr.Ins.GetTargetID(STRONGEST);
        // Slot 0 of phase 0: wherever the target stands now.
        if (target) BattleMgr.Ins.ReqSerWarBattle(target, 0, 0, WndServerWarReady.Ins.skipFight);
    }
}
