import { GetDistance2, TiledPt, type VQTileRunPath } from '#core';

/** An object that is this near to a point has reached it; squared. */
const REACHED = 100;

/** Where a walker is on its way. It walks a path to its end, then another one in the opposite direction. */
export class RunPathInfo {
    /** The walker has no way yet and will begin at the point nearest to it. */
    isFst = true;
    curIdx = 0;
    sign: 1 | -1 = 1;
    rp: VQTileRunPath | null = null;
    private readonly pt = new TiledPt();

    Reset(): void {
        this.resetFlag();
        this.curIdx = 0;
        this.sign = 1;
    }

    resetFlag(): void {
        this.isFst = true;
        this.rp = null;
    }

    /** Turns round and takes a path from its end. */
    Init(path: VQTileRunPath): void {
        this.sign = this.sign === 1 ? -1 : 1;
        this.InitInCircle(path);
    }

    InitWith(path: VQTileRunPath, index: number): void {
        this.rp = path;
        this.curIdx = index;
        this.isFst = false;
    }

    InitInCircle(path: VQTileRunPath): void {
        this.InitWith(path, this.sign === 1 ? 0 : path.GetPtSize() - 1);
    }

    /** The present point in the world; each call writes the same point anew. */
    GetCurPt(): TiledPt | null {
        const pt = this.rp?.GetOnePt(this.curIdx);
        return pt ? this.pt.Reset(this.rp!.x + pt.x, this.rp!.y + pt.y) : null;
    }

    /** The next point to walk to; null when the path is used up. */
    GetOnePt(x: number, y: number): TiledPt | null {
        for (let pt; (pt = this.GetCurPt()); this.curIdx += this.sign) if (GetDistance2(x, y, pt.x, pt.y) > REACHED) return pt;
        return null;
    }

    get id(): number {
        return this.rp?.id ?? -1;
    }
}
