import { CacheClear, CacheDelete, CacheNew, GetDistance2, TiledPt, type SimplePt, type VQTileMask } from '#core';

const MAX_PASSES = 999;
/** Points this near to each other are one; squared. */
const SAME = 16;

/**
 * Finds a way through a map without a mesh: straight to the goal, and round each obstacle that is in the way, the nearest
 * first. An obstacle is passed once. Lists are kept from search to search.
 */
export class MaskPath {
    private readonly closed: VQTileMask[] = [];
    private readonly near: VQTileMask[] = [];
    private readonly pts: TiledPt[] = [];
    private masks: readonly VQTileMask[] = [];
    private readonly from: SimplePt = { x: 0, y: 0 };
    private readonly to: SimplePt = { x: 0, y: 0 };
    private isReachable = true;

    /** Adds the way points; the goal is the last of them, unless it lies in an obstacle. */
    Find(out: TiledPt[], masks: readonly VQTileMask[], fromX: number, fromY: number, toX: number, toY: number): boolean {
        const { from, to } = this;
        this.masks = masks;
        this.closed.length = 0;
        this.isReachable = true;
        from.x = fromX;
        from.y = fromY;
        to.x = toX;
        to.y = toY;
        for (let pass = 0; pass < MAX_PASSES && this.step(out); pass++);
        if (this.isReachable) {
            const last = out.at(-1);
            if (last && isSame(last, to)) last.Reset(to.x, to.y);
            else out.push(CacheNew(TiledPt).Reset(to.x, to.y));
        }
        return out.length > 0;
    }

    /** Whether another obstacle may reach into a box. */
    HasMayIntObj(skip: VQTileMask | null, masks: readonly VQTileMask[], minX: number, minY: number, maxX: number, maxY: number): boolean {
        return masks.some(m => m !== skip && !m.IsInc && m.QuickIntersectTest(minX, minY, maxX, maxY));
    }

    /** Passes one obstacle; false when nothing is in the way any more, or nothing can be done. */
    private step(out: TiledPt[]): boolean {
        const { from, to, near, pts } = this;
        if (!this.findNear()) return false;
        for (const mask of near) {
            mask.GetMinDisTo2(pts, from.x, from.y, to.x, to.y);
            CacheClear(pts);
        }
        near.sort((a, b) => rank(a) - rank(b));
        const blocking = this.findWay(near[0]);
        if (!blocking) return false;
        if (!this.isReachable && isSame(pts[0], from)) CacheClear(pts);
        this.closed.push(blocking);
        if (pts.length) this.take(out, blocking);
        return this.isReachable;
    }

    /** Pulls the goal onto the ground that it must lie on, and lists the obstacles near the straight way. */
    private findNear(): boolean {
        const { from, to, near, pts } = this;
        near.length = 0;
        for (const mask of this.masks) {
            if (this.closed.includes(mask)) continue;
            if (!mask.IsInc) {
                if (mask.QuickIntersectTest(Math.min(from.x, to.x), Math.min(from.y, to.y), Math.max(from.x, to.x), Math.max(from.y, to.y)))
                    near.push(mask);
            } else if (!mask.Contain(to.x, to.y)) {
                const edge = mask.GetIntersectPt(pts, from.x, from.y, to.x, to.y, true, true) && !isSame(pts[0], from);
                if (edge) {
                    to.x = pts[0].x;
                    to.y = pts[0].y;
                }
                CacheClear(pts);
                if (edge) continue;
                this.isReachable = false;
                return false;
            }
        }
        return near.length > 0;
    }

    /** The obstacle that is passed next; the way round it, or up to it when the goal lies inside, stands in `pts`. */
    private findWay(first: VQTileMask): VQTileMask | null {
        const { from, to, near, pts } = this;
        if (first.GetMinDis2Cache() < 0) return null;
        if (first.Contain(to.x, to.y)) {
            this.isReachable = false;
            return first.GetIntersectPt(pts, from.x, from.y, to.x, to.y, true, true) ? first : null;
        }
        for (const mask of near) {
            const isCrossed = mask.GetMinDis2Cache() >= 0;
            if (isCrossed && mask.GetIntersectPt(pts, from.x, from.y, to.x, to.y, true, false)) return mask;
            this.closed.push(mask);
            if (!isCrossed) break;
        }
        return null;
    }

    /** Adds the points that are worth a turn; the walk goes on from the last. */
    private take(out: TiledPt[], blocking: VQTileMask): void {
        const { from, pts } = this,
            second = pts[1];
        let last: SimplePt = from;
        for (const [i, pt] of pts.entries()) {
            if (this.isReachable ? isSame(pt, last) || (!i && second && this.canCut(second, blocking)) : i) {
                CacheDelete(pt);
                continue;
            }
            out.push(pt);
            last = pt;
        }
        pts.length = 0;
        const end = out.at(-1);
        if (!end) return;
        from.x = end.x;
        from.y = end.y;
    }

    /** Nothing else stands between the start and the second point, so the first is not needed. */
    private canCut(to: SimplePt, blocking: VQTileMask): boolean {
        const { x, y } = this.from;
        return !this.HasMayIntObj(
            blocking,
            this.masks,
            x <= to.x ? x + 3 : to.x,
            y <= to.y ? y + 3 : to.y,
            x >= to.x ? x - 3 : to.x,
            y >= to.y ? y - 3 : to.y,
        );
    }
}

const isSame = (a: SimplePt, b: SimplePt) => GetDistance2(a.x, a.y, b.x, b.y) <= SAME;
/** Obstacles that are not crossed come last. */
const rank = (mask: VQTileMask) => (mask.GetMinDis2Cache() < 0 ? Number.MAX_VALUE : mask.GetMinDis2Cache());
