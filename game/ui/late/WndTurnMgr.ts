import { Ins, Observer } from '#core';
import { BattleMgr, EVT_RELOGIN, guidePassed, SCREEN_WINDOWS, ui, VQTimerMgr } from '#game';

const CHECK_MS = 1000;
/** How long the player must have seen nothing but the map. */
const REST_CHECKS = 3;

/** What opens without a tap: one after the other, and never over a window, a fight, a talk or the guide. */
export class WndTurnMgr {
    static get Ins(): WndTurnMgr {
        return Ins(WndTurnMgr);
    }

    private waiting: (() => unknown)[] = [];
    private rested = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.waiting = []), this);
    }

    /** @param open runs when its turn has come; it checks whether there is still something to show */
    add(open: () => unknown): void {
        this.waiting.push(open);
        VQTimerMgr.Ins.Register(this.check, this, CHECK_MS);
    }

    private check(): void {
        const { Ins: battle } = BattleMgr,
            isAtRest = guidePassed() && battle.isNormalMap && !battle.CheckInUnNorBattle() && ui.checkAllowWins(SCREEN_WINDOWS);
        this.rested = isAtRest ? this.rested + 1 : 0;
        if (this.rested < REST_CHECKS) return;
        this.waiting.shift()?.();
        if (!this.waiting.length) VQTimerMgr.Ins.UnRegister(this.check, this);
    }
}
