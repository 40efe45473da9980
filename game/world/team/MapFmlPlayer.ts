import { RandGet } from '#core';
import { AUTO_OFF, MapPlayerBase, ROLE_ACT } from '#game';

/** A member who strolls about the guild's map. */
export class MapFmlPlayer extends MapPlayerBase {
    readonly IsForBoss = false;

    override SetAutoAct(on: boolean): void {
        this.autoCD = on ? 1000 + RandGet(2000) : AUTO_OFF;
    }

    override ResetAutoCD(): void {
        this.setAutoCD(1000 + RandGet(2000));
    }

    override SetIdleAction(type: number, force = true): boolean {
        const isSet = super.SetIdleAction(type, force);
        if (isSet && type === ROLE_ACT.idle) this.setAutoCD(3000 + RandGet(2000));
        return isSet;
    }

    override RandRun(): void {
        if (this.CmdMgr.IsMoving) return;
        const { x, y } = this.GetRandPt();
        this.CmdMgr.RunTo(x, y);
    }
}
