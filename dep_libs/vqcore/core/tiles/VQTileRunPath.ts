import { CacheClear, CacheNew, TiledPt, TileFunc, TMXConstants, type IVQTileObj, type MapNode } from '#core';

/** A line through the map that walkers patrol. */
export class VQTileRunPath implements IVQTileObj {
    id: number | undefined;
    x = 0;
    y = 0;
    private orgX = 0;
    private orgY = 0;
    /** From the path's own place. */
    private readonly pts: TiledPt[] = [];

    Reset(node: MapNode): void {
        this.id = TileFunc.int(node, 'id') || undefined;
        this.x = this.orgX = TileFunc.int(node, 'x');
        this.y = this.orgY = TileFunc.int(node, 'y');
        CacheClear(this.pts);
        const shape = TileFunc.child(node, TMXConstants.POLYGON, TMXConstants.POLYLINE);
        for (const [x, y] of TileFunc.points(shape?.attributes.points))
            this.pts.push(CacheNew(TiledPt).Reset(Math.trunc(x), Math.trunc(y)));
    }

    SetOffSet(dx: number, dy: number): void {
        this.x = this.orgX + dx;
        this.y = this.orgY + dy;
    }

    GetPtSize(): number {
        return this.pts.length;
    }

    GetOnePt(index: number): TiledPt | undefined {
        return this.pts[index];
    }

    GetAllPts(): readonly TiledPt[] {
        return this.pts;
    }
}
