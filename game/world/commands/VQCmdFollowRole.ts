import { CacheClear, CacheNew, GetDistance2, MapMgr, type TiledPt } from '#core';
import { GamePt, ROLE_ACT, VQCmdFollowPos, VQCmdMgr, type MapRoleBase } from '#game';

/** A follower sets out when its leader is so far, hurries when he is so far, and keeps so much of the way between them. */
const SET_OUT = 150,
    HURRY = 225,
    KEEP = 100;
/** A stretch this short is not worth walking. */
const SNAP = 3;

/** Walks behind another role. */
export class VQCmdFollowRole extends VQCmdFollowPos {
    private leader: MapRoleBase | null = null;
    private readonly points: TiledPt[] = [];
    private next = 0;
    private hurries = false;

    InitParam(leader: MapRoleBase | null): boolean {
        this.leader = leader;
        return !!leader;
    }

    protected override get speed(): number {
        return VQCmdMgr.speedOf(this.leader!) * (this.hurries ? 2 : 1);
    }

    override OnUpdate(dt: number): void {
        const { roleOwner: role, leader } = this;
        if (!role || !leader?.IsInBattle) return;
        const distance2 = GetDistance2(role.worldX, role.worldY, leader.worldX, leader.worldY);
        if (!this.isArrived) {
            this.hurries = distance2 > HURRY * HURRY;
            super.OnUpdate(dt);
        } else if (distance2 < SET_OUT * SET_OUT || !this.findWay()) {
            if (leader.CheckAct(ROLE_ACT.idle)) role.SetIdleAction(ROLE_ACT.idle);
            role.RoleDirTo(leader.worldX - role.worldX, leader.worldY - role.worldY);
        }
    }

    protected override OnArrived(): boolean {
        const point = this.points[++this.next];
        if (!point) return !this.findWay();
        this.SetTarget(point.x, point.y);
        return false;
    }

    /** Takes the way to the leader, less its last stretch; returns whether there is anything to walk. */
    private findWay(): boolean {
        const { worldX, worldY } = this.roleOwner!,
            { worldX: x, worldY: y } = this.leader!,
            { points } = this;
        CacheClear(points);
        if (!MapMgr.Ins.GetPathPt(points, worldX, worldY, x, y)) return false;
        const last = points.at(-1);
        if (!last || Math.abs(last.x - x) > 1 || Math.abs(last.y - y) > 1) points.push(CacheNew(GamePt).Reset(x, y));
        for (let left = KEEP; points.length && left > 0;) {
            const end = points.at(-1)!,
                from = points.at(-2) ?? { x: worldX, y: worldY },
                length = Math.hypot(end.x - from.x, end.y - from.y);
            if (length - left <= SNAP) CacheClear(points.splice(-1));
            else end.Reset(end.x + ((from.x - end.x) * left) / length, end.y + ((from.y - end.y) * left) / length);
            left -= length;
        }
        this.next = 0;
        if (points.length) this.SetTarget(points[0].x, points[0].y);
        return points.length > 0;
    }

    override OnRelease(): void {
        CacheClear(this.points);
        this.leader = null;
        super.OnRelease();
    }
}
