import { GetDistance } from '#core';
import { ROLE_ACT, VQCmdRunTo, type IRunToCB } from '#game';

const DEFAULT_TIME = 100;
/** The return waits for the flinch, but no longer than this. */
const PATIENCE = 1000;

/** The way back after a knock-back. */
export class VQCmdHitRunBack extends VQCmdRunTo {
    private returnTime = DEFAULT_TIME;
    private pace = 0;
    private passTime = 0;

    InitReturn(x: number, y: number, returnTime: number, cbObj: IRunToCB | null): boolean {
        this.returnTime = returnTime || DEFAULT_TIME;
        return this.InitParam(x, y, cbObj, true);
    }

    protected override get speed(): number {
        return this.pace;
    }

    override Beg(): boolean {
        const role = this.roleOwner;
        if (!role) return false;
        this.passTime = 0;
        // Another blow may push the role further meanwhile, so the pace is never 0.
        this.pace = Math.max(1, GetDistance(role.worldX, role.worldY, this.dstX, this.dstY)) / this.returnTime;
        return super.Beg();
    }

    override OnUpdate(dt: number): void {
        if ((this.passTime += dt) >= PATIENCE) {
            this.passTime = 0;
            if (this.roleOwner?.CheckAct(ROLE_ACT.hurt)) this.roleOwner.SetIdleAction(ROLE_ACT.idle);
        }
        super.OnUpdate(dt);
    }

    override OnInterrupt(): boolean {
        this.OnRelease();
        return true;
    }
}
