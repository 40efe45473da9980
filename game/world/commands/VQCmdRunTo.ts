import { CacheClear, CacheNew, MapMgr, type TiledPt } from '#core';
import { GamePt, ROLE_ACT, VQCmdBase, VQCmdMgr, type IRunToCB } from '#game';

/** Runs to a point: on the map around what is in the way, in a battle straight. */
export class VQCmdRunTo extends VQCmdBase {
    protected dstX = 0;
    protected dstY = 0;
    protected cbObj: IRunToCB | null = null;
    private withRunAction = true;
    private turns = true;
    private speedFactor = 0;
    private finalDir = 0;
    private readonly points: TiledPt[] = [];
    private next = 0;
    /** There is no way to find before the map's file has come. */
    private awaitsMap = false;

    /** @param speedFactor 0 for the role's own speed @param finalDir facing code at the end; 0 for none */
    InitParam(
        x: number,
        y: number,
        cbObj: IRunToCB | null = null,
        noRunAction = false,
        noFacing = false,
        speedFactor = 0,
        finalDir = 0,
    ): boolean {
        this.dstX = x;
        this.dstY = y;
        this.cbObj = cbObj;
        this.withRunAction = !noRunAction;
        this.turns = !noFacing;
        this.speedFactor = speedFactor;
        this.finalDir = finalDir;
        return Number.isFinite(x + y);
    }

    /** px in a ms. */
    protected get speed(): number {
        return this.speedFactor ? VQCmdMgr.STD_SPEED * this.speedFactor : VQCmdMgr.speedOf(this.roleOwner!);
    }

    override Beg(): boolean {
        const { roleOwner: role, points } = this;
        // The role may have been killed since it was sent off. A run waits for the end of a flinch, which the dead never reach.
        if (!role || role.IsDead) return false;
        CacheClear(points);
        this.next = 0;
        this.awaitsMap = false;
        if (!role.NeedCheckMask) points.push(CacheNew(GamePt).Reset(this.dstX, this.dstY));
        else if (!MapMgr.Ins.GetPathPt(points, role.worldX, role.worldY, this.dstX, this.dstY)) {
            CacheClear(points);
            this.awaitsMap = !MapMgr.Ins.IsMapLoaded() && MapMgr.Ins.isAwaitingFiles;
        }
        if (points.length) role.SetIdleAction(this.withRunAction ? ROLE_ACT.run : ROLE_ACT.idle, this.withRunAction);
        return true;
    }

    override OnUpdate(dt: number): void {
        const role = this.roleOwner,
            point = this.points[this.next];
        if (this.isEnd || !role) return;
        if (this.awaitsMap) {
            if (MapMgr.Ins.IsMapLoaded() || !MapMgr.Ins.isAwaitingFiles) this.Beg();
            return;
        }
        if (!point) {
            if (this.turns) role.RoleDirTo(this.dstX - role.worldX, this.dstY - role.worldY);
            return this.arrive();
        }
        if (role.CheckAct(ROLE_ACT.hurt)) return;
        if (this.withRunAction && role.CheckAct(ROLE_ACT.attack)) return this.end(false);
        if (this.stepTo(point.x, point.y, this.speed * dt, this.turns) && ++this.next === this.points.length) this.arrive();
        else if (this.withRunAction) role.SetIdleAction(ROLE_ACT.run, false);
    }

    protected arrive(): void {
        this.roleOwner!.SetIdleAction(ROLE_ACT.idle);
        this.end(true);
    }

    /** The listener comes last: it may give the role its next command. */
    private end(reached: boolean): void {
        this.isEnd = true;
        this.turnFinally();
        this.cbObj?.onRunToEnd(reached);
    }

    private turnFinally(): void {
        if (this.roleOwner && this.turns && this.finalDir) this.roleOwner.ROLE_DIR = this.finalDir;
    }

    /** The role runs on under the next command. */
    override OnInterrupt(): boolean {
        this.drop();
        return true;
    }

    override OnRelease(): void {
        this.roleOwner?.SetIdleAction(ROLE_ACT.idle, false);
        if (!this.isEnd) this.turnFinally();
        this.drop();
    }

    private drop(): void {
        const waiting = this.isEnd ? null : this.cbObj;
        this.isEnd = true;
        this.cbObj = this.roleOwner = null;
        CacheClear(this.points);
        waiting?.onRunToEnd(false);
    }
}
