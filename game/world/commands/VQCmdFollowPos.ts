import { ROLE_ACT, VQCmdBase, VQCmdMgr } from '#game';

/** Walks to a point that may move on. It never ends by itself. */
export class VQCmdFollowPos extends VQCmdBase {
    protected isArrived = true;
    private readonly target = { x: 0, y: 0 };
    private speedFactor = 1;

    override Beg(): boolean {
        this.isArrived = true;
        this.speedFactor = 1;
        return super.Beg();
    }

    SetTarget(x: number, y: number, speedFactor = 1): void {
        this.target.x = x;
        this.target.y = y;
        this.speedFactor = speedFactor;
        this.isArrived = false;
    }

    /** px in a ms. */
    protected get speed(): number {
        return VQCmdMgr.STD_SPEED * this.speedFactor;
    }

    override OnUpdate(dt: number): void {
        const { roleOwner: role, target } = this;
        if (this.isArrived || !role) return;
        const step = this.speed * dt;
        role.SetIdleAction(ROLE_ACT.run);
        if (Math.hypot(target.x - role.worldX, target.y - role.worldY) <= step) this.isArrived = this.OnArrived();
        this.stepTo(target.x, target.y, step, true);
        if (this.isArrived) role.SetIdleAction(ROLE_ACT.idle);
    }

    /** The point is one step away; returns whether the walk ends there. If not, it has set the next point. */
    protected OnArrived(): boolean {
        return true;
    }
}
