import { widen, type MeshGrid, type PathResInfo, type Portal, type SimplePt } from '#core';

/** Polygons that are joined by shared edges: within a set, everywhere can be reached from everywhere. */
export class NavMeshSet {
    /** Polygons on the way, and the edges through which they were entered. Searches do not nest. */
    private static readonly gridDeq: MeshGrid[] = [];
    private static readonly NLineDeq: Portal[] = [];

    readonly allGrid: MeshGrid[] = [];
    readonly ptMin = { x: Infinity, y: Infinity };
    readonly ptMax = { x: -Infinity, y: -Infinity };
    FPFlag = 0;

    Reset(): this {
        this.allGrid.length = this.FPFlag = 0;
        this.ptMin.x = this.ptMin.y = Infinity;
        this.ptMax.x = this.ptMax.y = -Infinity;
        return this;
    }

    MergeOther(set: NavMeshSet): void {
        for (const grid of set.allGrid) this.AppendGrid(grid);
        set.allGrid.length = 0;
    }

    AppendGrid(grid: MeshGrid): void {
        this.allGrid.push(grid);
        grid.parent = this;
        grid.FPFlag = this.FPFlag;
        widen(this, grid.ptMin, grid.ptMax);
    }

    MayContain(x: number, y: number): boolean {
        return x - this.ptMin.x > -1 && this.ptMax.x - x > -1 && y - this.ptMin.y > -1 && this.ptMax.y - y > -1;
    }

    GetContainGrid(x: number, y: number): MeshGrid | null {
        return this.allGrid.find(g => g.Contain(x, y)) ?? null;
    }

    GetNeareastGrid(x: number, y: number): MeshGrid {
        let least = Infinity,
            best = this.allGrid[0];
        for (const grid of this.allGrid) {
            // The outline is no nearer than the box around it.
            const { ptMin, ptMax } = grid,
                dx = Math.max(ptMin.x - x, 0, x - ptMax.x),
                dy = Math.max(ptMin.y - y, 0, y - ptMax.y);
            if (dx * dx + dy * dy >= least) continue;
            const distance = grid.GetMinDis2(x, y);
            if (distance >= least) continue;
            least = distance;
            best = grid;
        }
        return best;
    }

    /** Walks from polygon to polygon, always to the neighbour that lies nearest to the goal, and back out of dead ends; then straightens the way. */
    FindPath(res: PathResInfo, startGrid: MeshGrid, startPt: SimplePt, goalGrid: MeshGrid, goalPt: SimplePt): boolean {
        if (startGrid !== goalGrid) {
            const { gridDeq, NLineDeq } = NavMeshSet;
            gridDeq.length = NLineDeq.length = 0;
            this.FPFlag++;
            startGrid.FPFlag = this.FPFlag;
            let current: MeshGrid | null = startGrid;
            for (let n = 2 * this.allGrid.length; n > 0 && current && current !== goalGrid; n--) {
                const next = this.next(current, goalGrid, goalPt);
                if (next < 0) {
                    gridDeq.pop();
                    NLineDeq.pop();
                    current = gridDeq.at(-1) ?? startGrid;
                    continue;
                }
                NLineDeq.push(current.nearPt[next]);
                gridDeq.push((current = current.near[next]));
                current.FPFlag = this.FPFlag;
            }
            if (!gridDeq.length) return false;
            this.GetCCPt(res, 0, startPt, NLineDeq.length - 1, goalPt, NLineDeq);
        }
        res.AddPt(goalPt.x, goalPt.y);
        return true;
    }

    /** Adds the corners round which the way from P to Q through the edges `from` to `to` must bend, in walking order. */
    GetCCPt(res: PathResInfo, from: number, P: SimplePt, to: number, Q: SimplePt, portals: readonly Portal[]): void {
        const dx = Q.x - P.x,
            dy = Q.y - P.y;
        let widest = 0,
            at = -1,
            bend: SimplePt = P;
        for (let k = from; k <= to; k++) {
            const [L, R] = portals[k],
                cL = (L.x - P.x) * dy - (L.y - P.y) * dx,
                cR = (R.x - P.x) * dy - (R.y - P.y) * dx;
            if (cL * cR <= 0) continue;
            const off = Math.min(Math.abs(cL), Math.abs(cR));
            if (off <= widest) continue;
            widest = off;
            at = k;
            bend = Math.abs(cR) >= Math.abs(cL) ? L : R;
        }
        if (at < 0) return;
        this.GetCCPt(res, from, P, at - 1, bend, portals);
        res.AddPt(bend.x, bend.y);
        this.GetCCPt(res, at + 1, bend, to, Q, portals);
    }

    /** Index of the neighbour to go to; -1 in a dead end. */
    private next(grid: MeshGrid, goalGrid: MeshGrid, goal: SimplePt): number {
        let least = Infinity,
            best = -1;
        for (let i = grid.near.length - 1; i >= 0; i--) {
            const near = grid.near[i];
            if (near.FPFlag === this.FPFlag) continue;
            if (near === goalGrid) return i;
            const distance = (goal.x - ((near.ptMin.x + near.ptMax.x) >> 1)) ** 2 + (goal.y - ((near.ptMin.y + near.ptMax.y) >> 1)) ** 2;
            if (distance >= least) continue;
            least = distance;
            best = i;
        }
        return best;
    }
}
