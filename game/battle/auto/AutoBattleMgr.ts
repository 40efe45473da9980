import { Ins, Observer } from '#core';
import { EVT_AUTO_MODE, EVT_RELOGIN, ui, VQTimerMgr, type AutoBattleBase } from '#game';

const TICK = 500;

/** Keeps the one mode that fights by itself again and again, and ends it when something else takes over. */
export class AutoBattleMgr {
    static get Ins(): AutoBattleMgr {
        return Ins(AutoBattleMgr);
    }

    private curAutoObj: AutoBattleBase | null = null;

    Init(): void {
        Observer.addEventListener(EVT_RELOGIN, this.endMode, this);
    }

    OnBattleReady(kind: number): void {
        if (!this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    /** A feature begins to fight by itself in a way of its own. */
    OnOtherAuto(kind: number): void {
        this.OnBattleReady(kind);
    }

    /** The battle that the mode has asked for does not come. */
    OnReqFailed(): void {
        this.curAutoObj?.OnEndBattle();
    }

    OnBattleFailed(kind: number): void {
        if (this.curAutoObj?.CheckBattleType(kind)) this.endMode();
    }

    BegToLsn(mode: AutoBattleBase): void {
        if (this.curAutoObj !== mode) this.endMode();
        ui.callInsFn('WndBattleChatEx', 'CloseAutoboss');
        Observer.dispatchEvent(EVT_AUTO_MODE);
        this.curAutoObj = mode;
        VQTimerMgr.Ins.Register(this.tick, this, TICK);
    }

    EndLsn(mode: AutoBattleBase): void {
        if (this.curAutoObj !== mode) return;
        this.curAutoObj = null;
        VQTimerMgr.Ins.UnRegister(this.tick, this);
    }

    private tick(): void {
        this.curAutoObj?.OnUpdTimer();
    }

    private endMode(): void {
        this.curAutoObj?.EndLsn();
    }
}
