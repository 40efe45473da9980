import {
    CacheClear,
    CacheNew,
    ClearObject,
    RandGet,
    TiledPt,
    TileFunc,
    TMXConstants,
    type IVQTileObj,
    type MapNode,
    type SimplePt,
} from '#core';

/** Where a walk crosses an outline, from the mask's own place, and between which of its points. */
class BJPTInfo {
    readonly pt = new TiledPt();
    ptIndex1 = 0;
    ptIndex2 = 0;

    Reset(x: number, y: number, index: number, count: number): this {
        this.pt.Reset(x, y);
        this.ptIndex1 = index - 1;
        this.ptIndex2 = index === count - 1 ? 0 : index;
        return this;
    }
}

/** Order of crossings: from the start of the walk on. */
class FindPathSort {
    static srcX = 0;
    static srcY = 0;

    static compare(this: void, a: BJPTInfo, b: BJPTInfo): number {
        const d = distance2(a.pt, FindPathSort.srcX, FindPathSort.srcY) - distance2(b.pt, FindPathSort.srcX, FindPathSort.srcY);
        return Math.abs(d) <= 1 ? 0 : d;
    }
}

const distance2 = (p: SimplePt, x: number, y: number) => (p.x - x) ** 2 + (p.y - y) ** 2;
const overlap = (a0: number, a1: number, b0: number, b1: number) => Math.max(a0, b0) <= Math.min(a1, b1);

/** One list for all masks; searches do not nest. */
const crossings: BJPTInfo[] = [];

/** An obstacle that no walk may cross, or, as an inclusive one, the ground that every goal must lie on. Its outline is convex. */
export class VQTileMask implements IVQTileObj {
    id: number | undefined;
    x = 0;
    y = 0;
    w = 0;
    h = 0;
    readonly properties: Record<string, string> = {};
    private orgX = 0;
    private orgY = 0;
    private readonly pts: TiledPt[] = [];
    private minDis2 = -1;

    SetOffSet(dx: number, dy: number): void {
        this.x = this.orgX + dx;
        this.y = this.orgY + dy;
    }

    Reset(node: MapNode): void {
        ClearObject(this.properties);
        CacheClear(this.pts);
        this.minDis2 = -1;
        this.id = TileFunc.int(node, 'id') || undefined;
        this.x = this.orgX = TileFunc.int(node, 'x');
        this.y = this.orgY = TileFunc.int(node, 'y');
        const w = (this.w = TileFunc.int(node, 'width')),
            h = (this.h = TileFunc.int(node, 'height'));
        const properties = TileFunc.child(node, TMXConstants.PROPERTIES),
            shape = TileFunc.child(node, TMXConstants.POLYGON, TMXConstants.POLYLINE);
        if (properties) TileFunc.parseProperties(properties, this.properties);
        const pts = TileFunc.points(shape?.attributes.points);
        for (const [x, y] of pts.length
            ? pts
            : [
                  [0, 0],
                  [w, 0],
                  [w, h],
                  [0, h],
                  [0, 0],
              ])
            this.pts.push(CacheNew(TiledPt).Reset(Math.trunc(x), Math.trunc(y)));
    }

    /** Squared distance that the last test found; -1 when the walk did not cross the mask. */
    GetMinDis2Cache(): number {
        return this.minDis2;
    }

    /** Squared distance from the start of a walk to the nearest crossing, or -1. The crossings stay in `out`. */
    GetMinDisTo2(out: TiledPt[], x0: number, y0: number, x1: number, y1: number): number {
        this.minDis2 = -1;
        if (this.GetIntersectPt(out, x0, y0, x1, y1, true, true)) this.minDis2 = Math.min(...out.map(p => distance2(p, x0, y0)));
        return this.minDis2;
    }

    Contain(x: number, y: number): boolean {
        const { pts } = this,
            last = pts.length - 1;
        if (last < 1) return false;
        x -= this.x;
        y -= this.y;
        for (let k = 1; k <= last; k++) {
            const a = pts[k - 1],
                b = pts[k],
                c = k === last ? pts[1] : pts[k + 1];
            const inner = (c.y - a.y) * (c.x - b.x) - (c.y - b.y) * (c.x - a.x);
            const own = (y - a.y) * (x - b.x) - (y - b.y) * (x - a.x);
            if (inner * own < 0) return false;
        }
        return true;
    }

    /**
     * Where a walk crosses the outline, from its start on, or the way round it.
     * @param withEntry the way round begins with the first crossing @param allCrossings returns the crossings themselves
     */
    GetIntersectPt(out: TiledPt[], x0: number, y0: number, x1: number, y1: number, withEntry: boolean, allCrossings: boolean): boolean {
        if (!this.pts.length || out.length) return false;
        this.findCrossings(x0 - this.x, y0 - this.y, x1 - this.x, y1 - this.y);
        if (!crossings.length) return false;
        FindPathSort.srcX = x0 - this.x;
        FindPathSort.srcY = y0 - this.y;
        crossings.sort(FindPathSort.compare);
        if (allCrossings || crossings.length === 1) for (const { pt } of crossings) this.add(out, pt);
        else this.goRound(out, withEntry);
        return out.length > 0;
    }

    /** Whether the outline may reach into a box. */
    QuickIntersectTest(minX: number, minY: number, maxX: number, maxY: number): boolean {
        const { pts, x, y } = this;
        for (let k = 1; k < pts.length; k++) {
            const a = pts[k - 1],
                b = pts[k];
            if (
                overlap(Math.min(a.x, b.x) - 2, Math.max(a.x, b.x) + 2, minX - x, maxX - x) &&
                overlap(Math.min(a.y, b.y) - 2, Math.max(a.y, b.y) + 2, minY - y, maxY - y)
            )
                return true;
        }
        return false;
    }

    /** Moves a point to any corner of the outline. */
    GetRandomPt(pt: SimplePt): void {
        const corner = this.pts[RandGet(this.pts.length)];
        if (!corner) return;
        pt.x = this.x + corner.x;
        pt.y = this.y + corner.y;
    }

    GetShapePts(): readonly TiledPt[] {
        return this.pts;
    }

    get IsInc(): boolean {
        return TileFunc.CheckProperty(this.properties, 'inc', 1);
    }

    private add(out: TiledPt[], pt: SimplePt): void {
        out.push(CacheNew(TiledPt).Reset(this.x + pt.x, this.y + pt.y));
    }

    /** The first two crossings in the order of the outline; a walk along one of its edges counts as a crossing at its start. */
    private findCrossings(x0: number, y0: number, x1: number, y1: number): void {
        const { pts } = this,
            dx = x1 - x0,
            dy = y1 - y0;
        // The walk reaches a little behind its start and past its end.
        const minX = x1 >= x0 ? x0 - 6 : x1 - 1,
            maxX = x0 >= x1 ? x0 + 6 : x1 + 1;
        const minY = y1 >= y0 ? y0 - 6 : y1 - 1,
            maxY = y0 >= y1 ? y0 + 6 : y1 + 1;
        CacheClear(crossings);
        for (let k = 1; k < pts.length && crossings.length < 2; k++) {
            const a = pts[k - 1],
                b = pts[k],
                ex = b.x - a.x,
                ey = b.y - a.y,
                det = dx * ey - dy * ex;
            if (Math.abs(det) <= 1) {
                CacheClear(crossings);
                crossings.push(CacheNew(BJPTInfo).Reset(x0, y0, k, pts.length));
                return;
            }
            const t = ((y0 - a.y) * dx - (x0 - a.x) * dy) / det,
                x = a.x + ex * t,
                y = a.y + ey * t;
            if (x < Math.min(a.x, b.x) - 1 || x > Math.max(a.x, b.x) + 1 || x < minX || x > maxX) continue;
            if (y < Math.min(a.y, b.y) - 1 || y > Math.max(a.y, b.y) + 1 || y < minY || y > maxY) continue;
            crossings.push(CacheNew(BJPTInfo).Reset(x, y, k, pts.length));
        }
    }

    /** Along the outline from the first crossing to the edge of the second, on the side with fewer corners. */
    private goRound(out: TiledPt[], withEntry: boolean): void {
        const { pts } = this,
            count = pts.length,
            [near, far] = crossings;
        let i = near.ptIndex1,
            j = far.ptIndex1;
        if (j < i) j += count;
        if (j - i > (count - 1) / 2) j -= count;
        const step = j >= i ? 1 : -1;
        if (step === 1) i++;
        else j++;
        if (withEntry) this.add(out, near.pt);
        for (let r = i, n = 0; (step === 1 ? r <= j : r >= j) && n < 999; r += step, n++) {
            // The last point only repeats the first.
            if (r !== count - 1) this.add(out, pts[r < 0 ? r + count : r % count]);
        }
    }
}
