import {
    CacheClear,
    CacheDelete,
    CacheNew,
    GetDistance2,
    MeshGrid,
    MeshPoint,
    NavMeshSet,
    PathResInfo,
    TileFunc,
    type MapNode,
    type SimplePt,
    type TiledPt,
} from '#core';

/** Corners this near to each other on both axes are one. */
const SAME = 5;

/** The walkable ground of a map: convex polygons that share their corners, and the ways across them. */
export class VQTileMesh {
    private readonly allPts: MeshPoint[] = [];
    private readonly allGrid: MeshGrid[] = [];
    private readonly allMeshSet: NavMeshSet[] = [];

    IsOK(): boolean {
        return this.allMeshSet.length > 0;
    }

    Reset(): void {
        CacheClear(this.allGrid);
        CacheClear(this.allMeshSet);
        CacheClear(this.allPts);
    }

    /** The polygons in the order of the file. */
    GetShapes(): readonly SimplePt[][] {
        return this.allGrid.map(g => g.pts);
    }

    /** The corner at a place, the newest first. */
    GetPt(x: number, y: number): MeshPoint | null {
        return this.allPts.findLast(p => Math.abs(p.x - x) < SAME && Math.abs(p.y - y) < SAME) ?? null;
    }

    ParseInfo(meshObjects: readonly MapNode[]): void {
        this.Reset();
        for (const node of meshObjects) {
            const pts = TileFunc.points(node.children[0]?.attributes.points);
            if (pts.length < 2) continue;
            const left = TileFunc.num(node, 'x') || 0,
                top = TileFunc.num(node, 'y') || 0,
                grid = CacheNew(MeshGrid).Reset();
            for (const [x, y] of pts) {
                let pt = this.GetPt(left + x, top + y);
                if (!pt) this.allPts.push((pt = CacheNew(MeshPoint).Reset(left + x, top + y)));
                grid.AppendPt(pt);
                pt.AddParent(grid);
            }
            this.allGrid.push(grid);
        }
        for (const grid of this.allGrid) this.join(grid);
    }

    /** Null when there is no way, or the goal is here. A goal off the ground stands for the nearest point of the ground. */
    FindPath(x0: number, y0: number, x1: number, y1: number): PathResInfo | null {
        if (GetDistance2(x0, y0, x1, y1) < 4) return null;
        const start = this.findStart(x0, y0);
        if (!start) return null;
        const { grid, pt } = start,
            set = grid.parent!,
            inside = set.GetContainGrid(x1, y1),
            goal = inside ?? set.GetNeareastGrid(x1, y1);
        const res = CacheNew(PathResInfo).Init(x0, y0);
        if (!start.isInside) res.AddPt(pt.x, pt.y);
        if (set.FindPath(res, grid, pt, goal, inside ? { x: x1, y: y1 } : goal.GetMinDisPt(x1, y1)) && res.IsOK()) return res;
        res.Release();
        return null;
    }

    /** The same; adds the points to a list. */
    FindPathTo(out: TiledPt[], x0: number, y0: number, x1: number, y1: number): boolean {
        const res = this.FindPath(x0, y0, x1, y1);
        res?.FlushTO(out);
        res?.Release();
        return !!res;
    }

    /** The polygon where a walk begins; off the ground, the walk begins at the nearest point of it. */
    private findStart(x: number, y: number): { grid: MeshGrid; pt: SimplePt; isInside: boolean } | null {
        const sets = this.allMeshSet.filter(s => s.MayContain(x, y));
        for (const set of sets) {
            const grid = set.GetContainGrid(x, y);
            if (grid) return { grid, pt: { x, y }, isInside: true };
        }
        let least = Infinity,
            best: { grid: MeshGrid; pt: SimplePt; isInside: boolean } | null = null;
        for (const set of sets) {
            const grid = set.GetNeareastGrid(x, y),
                pt = grid.GetMinDisPt(x, y),
                distance = GetDistance2(x, y, pt.x, pt.y);
            if (distance >= least) continue;
            least = distance;
            best = { grid, pt, isInside: false };
        }
        return best;
    }

    /** Finds a polygon's neighbours and the set that it belongs to. */
    private join(grid: MeshGrid): void {
        const { pts } = grid;
        for (let i = pts.length - 1, from = pts[0]; i >= 0; from = pts[i--]) {
            const to = pts[i],
                near = from === to ? null : from.GetSameParent(to, grid);
            if (!near) continue;
            grid.AddNear(from, to, near);
            if (!grid.parent && !near.parent) this.newSet(grid, near);
            else if (!grid.parent) near.parent!.AppendGrid(grid);
            else if (!near.parent) grid.parent.AppendGrid(near);
            else if (near.parent !== grid.parent) {
                const old = near.parent;
                grid.parent.MergeOther(old);
                this.allMeshSet.splice(this.allMeshSet.indexOf(old), 1);
                CacheDelete(old);
            }
        }
        if (!grid.parent) this.newSet(grid);
    }

    private newSet(...grids: MeshGrid[]): NavMeshSet {
        const set = CacheNew(NavMeshSet).Reset();
        for (const grid of grids) set.AppendGrid(grid);
        this.allMeshSet.push(set);
        return set;
    }
}
