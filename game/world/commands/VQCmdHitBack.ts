/*
 * Pushes a role to a point at an even pace, then holds it there. `Beg` fixes the pace, and
 * `OnUpdate` runs one clock through push and hold before it tells the listener. `Release` then
 * asks the role's command manager for the way back.
 */
import { GetDistance } from '#core';
import { ROLE_ACT, VQCmdBase, type IRunToCB } from '#game';

/** A shorter push would not be seen. */
const LEAST_TIME = 30;

/** A blow pushes the role away and holds it there; then it returns. Times are in ms. */
export class VQCmdHitBack extends VQCmdBase {
    private dstX = 0;
    private dstY = 0;
    private moveTime = 0;
    private holdTime = 0;
    private returnTime = 0;
    private cbObj: IRunToCB | null = null;
    private passTime = 0;
    private speed = 0;

    InitParam(x: number, y: number, moveTime: number, cbObj: IRunToCB | null = null, holdTime = 0, returnTime = 0): boolean {
        this.dstX = x;
        this.dstY = y;
        this.moveTime = moveTime;
        this.cbObj = cbObj;
        this.holdTime = holdTime;
        this.returnTime = returnTime;
        this.passTime = 0;
        return true;
    }

    override Beg(): boolean {
        const role = this.roleOwner;
        // Negated so that a NaN time is refused too, not only a short one.
        if (!role || !(this.moveTime >= LEAST_TIME)) {
            this.isEnd = true;
            return false;
        }
        // 60 px in 200 ms gives 0.3, so a frame of 16 ms moves 4.8 px.
        this.speed = GetDistance(role.worldX, role.worldY, this.dstX, this.dstY) / this.moveTime;
        if (!role.CheckAct(ROLE_ACT.hurt) && !role.IsDead) role.SetActionByType(ROLE_ACT.hurt, 1);
        return true;
    }

    override OnUpdate(dt: number): void {
        if (this.isEnd) return;
        if (this.passTime < this.moveTime) this.stepTo(this.dstX, this.dstY, this.speed * dt, false);
        if ((this.passTime += dt) < this.moveTime + this.holdTime) return;
        this.isEnd = true;
        this.cbObj?.onRunToEnd(false);
    }

    override Release(): void {
        // When a push has run out, the manager empties its slot before this call, so adding the
        // return does not interrupt this command.
        this.roleOwner?.CmdMgr.HitRunBack(this.returnTime);
        super.Release();
    }

    override OnRelease(): void {
        this.cbObj = null;
        super.OnRelease();
    }
}
