/** A point without operations. */
export interface SimplePt {
    x: number;
    y: number;
}

/** A pooled point; the caller gives it back. */
export class TiledPt implements SimplePt {
    x = 0;
    y = 0;

    Reset(x: number, y: number): this {
        this.x = x;
        this.y = y;
        return this;
    }
}
