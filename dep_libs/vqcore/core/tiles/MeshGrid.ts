import type { MeshPoint, NavMeshSet, SimplePt } from '#core';

/** Two corners of a shared edge. */
export type Portal = [MeshPoint, MeshPoint];

/** One convex polygon of walkable ground. Its edges are walked from the last corner to the first. */
export class MeshGrid {
    readonly pts: MeshPoint[] = [];
    readonly ptMin = { x: Infinity, y: Infinity };
    readonly ptMax = { x: -Infinity, y: -Infinity };
    /** Neighbours, one for each shared edge, and the edges. */
    readonly near: MeshGrid[] = [];
    readonly nearPt: Portal[] = [];
    parent: NavMeshSet | null = null;
    /** Equal to the set's when the running search has been here. */
    FPFlag = 0;

    Reset(): this {
        this.pts.length = this.near.length = this.nearPt.length = this.FPFlag = 0;
        this.ptMin.x = this.ptMin.y = Infinity;
        this.ptMax.x = this.ptMax.y = -Infinity;
        this.parent = null;
        return this;
    }

    AddNear(p1: MeshPoint, p2: MeshPoint, grid: MeshGrid): void {
        this.near.push(grid);
        this.nearPt.push([p1, p2]);
    }

    AppendPt(pt: MeshPoint): void {
        this.pts.push(pt);
        widen(this, pt, pt);
    }

    /** Edges belong to the polygon. */
    Contain(x: number, y: number): boolean {
        const { pts, ptMin, ptMax } = this;
        if (x < ptMin.x || x > ptMax.x || y < ptMin.y || y > ptMax.y) return false;
        let side = 0;
        for (let i = pts.length - 1, from = pts[0]; i >= 0; from = pts[i--]) {
            const to = pts[i],
                s = (to.x - from.x) * (y - from.y) - (x - from.x) * (to.y - from.y);
            if (
                !s &&
                x >= Math.min(from.x, to.x) &&
                x <= Math.max(from.x, to.x) &&
                y >= Math.min(from.y, to.y) &&
                y <= Math.max(from.y, to.y)
            )
                return true;
            if (i === pts.length - 1) side = s;
            else if (s * side <= 0) return false;
        }
        return true;
    }

    /** The point of the outline that is nearest to a point. */
    GetMinDisPt(x: number, y: number): SimplePt {
        const { pts } = this,
            best = { x: 0, y: 0 };
        let least = Infinity;
        for (let i = pts.length - 1, from = pts[0]; i >= 0; from = pts[i--]) {
            const t = nearestOn(from, pts[i], x, y),
                px = from.x + (pts[i].x - from.x) * t,
                py = from.y + (pts[i].y - from.y) * t;
            const distance = (px - x) ** 2 + (py - y) ** 2;
            if (distance >= least) continue;
            least = distance;
            best.x = px;
            best.y = py;
        }
        return best;
    }

    /** Squared distance to the outline. */
    GetMinDis2(x: number, y: number): number {
        const pt = this.GetMinDisPt(x, y);
        return (pt.x - x) ** 2 + (pt.y - y) ** 2;
    }
}

/** Grows a box to hold another. */
export function widen(box: { ptMin: SimplePt; ptMax: SimplePt }, min: SimplePt, max: SimplePt): void {
    box.ptMin.x = Math.min(box.ptMin.x, min.x);
    box.ptMin.y = Math.min(box.ptMin.y, min.y);
    box.ptMax.x = Math.max(box.ptMax.x, max.x);
    box.ptMax.y = Math.max(box.ptMax.y, max.y);
}

/** Where on a line the point nearest to x, y lies: 0 at its start, 1 at its end. */
function nearestOn(from: SimplePt, to: SimplePt, x: number, y: number): number {
    const dx = to.x - from.x,
        dy = to.y - from.y,
        along = dx * (x - from.x) + dy * (y - from.y);
    return along <= 0 ? 0 : Math.min(1, along / (dx * dx + dy * dy));
}
