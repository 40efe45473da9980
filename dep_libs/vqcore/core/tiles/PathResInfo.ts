import { CacheClear, CacheDelete, CacheNew, TiledPt, type SimplePt } from '#core';

/** What a search on the mesh has found. */
export class PathResInfo {
    private readonly ptSrc: SimplePt = { x: 0, y: 0 };
    readonly pts: TiledPt[] = [];

    Init(x: number, y: number): this {
        this.ptSrc.x = x;
        this.ptSrc.y = y;
        return this;
    }

    Release(): void {
        CacheClear(this.pts);
        CacheDelete(this);
    }

    IsOK(): boolean {
        return this.pts.length > 0;
    }

    /** A point next to the last one is left out. */
    AddPt(x: number, y: number): void {
        const last = this.pts.at(-1) ?? this.ptSrc;
        if (Math.abs(x - last.x) >= 2 || Math.abs(y - last.y) >= 2) this.pts.push(CacheNew(TiledPt).Reset(x, y));
    }

    /** Hands the points over. */
    FlushTO(list: TiledPt[]): void {
        list.push(...this.pts);
        this.pts.length = 0;
    }
}
