import { CacheClear, MapMgr, SceneMgr, type TiledPt } from '#core';
import { MapRoleBase, ROLE_ATTR } from '#game';

/** Points of the world that a figure walks in a ms at normal speed. */
const SPEED = 0.15;
const NORMAL = 10000;
/** A follower sets out when its leader is so far, looks for him so often (ms), and stops that near: names have room there. */
const FOLLOW_FROM = 150,
    FOLLOW_DT = 250,
    FOLLOW_TO = 115;
/** Nobody stands nearer than this to those ahead. */
const APART = 95;

/** A figure that walks the map. */
export class MapPlayerBase extends MapRoleBase {
    /** Points still to be reached. */
    private readonly way: TiledPt[] = [];
    private whenThere: ((reached: boolean) => void) | null = null;
    private leader: MapPlayerBase | null = null;
    private sinceLook = 0;
    /** Walks aside, not to its leader. */
    private givesWay = false;

    get isRunning(): boolean {
        return this.way.length > 0;
    }

    override Load(): void {
        super.Load();
        SceneMgr.Ins.MapLayer_BaseObj.addChild(this);
        this.SetAction('stand', -1);
    }

    override Release(): void {
        this.StopRun();
        this.leader = null;
        super.Release();
    }

    /** Walks to a point of the world; false when there is no way. @param then told whether the point was reached */
    RunTo(x: number, y: number, then: ((reached: boolean) => void) | null = null): boolean {
        this.StopRun();
        if (!MapMgr.Ins.GetPathPt(this.way, this.worldX, this.worldY, x, y) || !this.way.length) return false;
        this.whenThere = then;
        this.SetAction('run', -1);
        return true;
    }

    StopRun(): void {
        if (!this.isRunning) return;
        CacheClear(this.way);
        this.arrive(false);
    }

    /** Walks behind another figure from now on. */
    Follow(leader: MapPlayerBase | null): void {
        this.leader = leader;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        if (this.leader) this.followLeader(this.leader, dt);
        let left = (dt * SPEED * this.AttrMgr.GetAttr(ROLE_ATTR.speed, NORMAL)) / NORMAL;
        while (left > 0 && this.way.length) {
            const [next] = this.way,
                dx = next.x - this.worldX,
                dy = next.y - this.worldY,
                distance = Math.hypot(dx, dy);
            if (distance) this.RoleDirTo(dx, dy);
            if (distance > left) {
                this.SetPos(this.worldX + (dx / distance) * left, this.worldY + (dy / distance) * left);
                return;
            }
            left -= distance;
            this.SetPos(next.x, next.y);
            CacheClear(this.way.splice(0, 1));
            if (!this.way.length) this.arrive(true);
        }
    }

    private followLeader(leader: MapPlayerBase, dt: number): void {
        this.sinceLook += dt;
        const distance = leader.distanceTo(this),
            isFar = distance > FOLLOW_FROM;
        if (this.isRunning && !this.givesWay && distance < FOLLOW_TO) return this.StopRun();
        if (this.sinceLook < FOLLOW_DT || (!isFar && !this.isInTheWay())) return;
        this.sinceLook = 0;
        this.givesWay = !isFar;
        // To the side, and further out than the leader is.
        const isLeft = leader.leader ? leader.worldX < leader.leader.worldX : this.worldX < leader.worldX;
        this.RunTo(leader.worldX + (isFar ? 0 : isLeft ? -FOLLOW_TO : FOLLOW_TO), leader.worldY);
    }

    /** Whether somebody ahead has come to rest where this one stands. */
    private isInTheWay(): boolean {
        if (this.isRunning) return false;
        for (let ahead = this.leader; ahead; ahead = ahead.leader) {
            if (ahead.isRunning) return false;
            if (ahead.distanceTo(this) < APART) return true;
        }
        return false;
    }

    private distanceTo(other: MapPlayerBase): number {
        return Math.hypot(this.worldX - other.worldX, this.worldY - other.worldY);
    }

    private arrive(reached: boolean): void {
        const then = this.whenThere;
        this.whenThere = null;
        this.SetAction('stand', -1);
        then?.(reached);
    }
}
