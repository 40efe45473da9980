import { Ins, UIMgr } from '#core';
import { ACT_TYPE, AutoBattleBase, AutoBattleMgr, BattleMgr, isMapSeen, SER_WAR_PT_NUM, SerTimeMgr, ui, WND } from '#game';
import { KFBattleMgr, ServerWarDataMgr, WndServerWarReady } from '#late';
import { TEXT } from '#texts';

/** The strongest target of a checkpoint, who is worth three stars. */
const STRONGEST = 2;

/** Fights at one checkpoint of the server war after the other. */
export class SerWarAB extends AutoBattleBase {
    static get Ins(): SerWarAB {
        return Ins(SerWarAB);
    }

    /** After each fight the next targets open before the checkpoints. */
    protected override get wnd(): number {
        return UIMgr.Ins.IsWndVisible(WND.serverWarReady) ? WND.serverWarReady : WND.serverWar;
    }

    override CheckBattleType(kind: number): boolean {
        return kind === ACT_TYPE.serverWar;
    }

    override BegToLsn(): void {
        const { idUser, nPhase } = ServerWarDataMgr.Ins.GetInfo();
        if (!KFBattleMgr.Ins.Iskfzopen()) {
            ui.refuse(TEXT.serverWarHours);
            this.EndLsn();
        } else if (!idUser || nPhase >= SER_WAR_PT_NUM) this.EndLsn();
        else {
            AutoBattleMgr.Ins.OnOtherAuto(ACT_TYPE.serverWar);
            super.BegToLsn();
        }
    }

    /** Once the player has closed his own page, the next fight waits until a window shows it. During a result its countdown goes on. */
    override OnUpdTimer(): void {
        if (!this.hasWindow && isMapSeen()) this.m_start_time = SerTimeMgr.Ins.NowRel;
        super.OnUpdTimer();
    }

    /** Without a window nobody could end it. */
    override OnWndHide(skin: object | null | undefined): void {
        super.OnWndHide(skin);
        if (!this.hasWindow && !this.IsInBOSS) this.EndLsn();
    }

    /** The next fight waits as long as the first. */
    override OnEndBattle(): void {
        super.OnEndBattle();
        if (!this.IsInAutoBattle) return;
        if (ServerWarDataMgr.Ins.GetCurPhase() >= SER_WAR_PT_NUM) this.EndLsn();
        else this.m_start_time = SerTimeMgr.Ins.NowRel;
    }

    override OnceCDOK(): void {
        if (this.IsInBOSS) {
            this.m_start_time = SerTimeMgr.Ins.NowRel;
            return;
        }
        const target = KFBattleMgr.Ins.Iskfzopen() && ServerWarDataMgr.Ins.GetTargetID(STRONGEST);
        // Slot 0 of phase 0: wherever the target stands now.
        if (target && BattleMgr.Ins.ReqSerWarBattle(target, 0, 0, WndServerWarReady.Ins.skipFight)) this.IsInBOSS = true;
        else this.EndLsn();
    }
}
