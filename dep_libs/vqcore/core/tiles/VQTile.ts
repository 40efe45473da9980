import { Bitmap } from '#engine';

/** The id without the three highest bits, which flip the picture. */
export const GID_MASK = 0x1fffffff;

/** One tile of a layer. It keeps its picture object from use to use. */
export class VQTile {
    readonly bitmap = new Bitmap();
    tileX = 0;
    tileY = 0;
    showX = 0;
    showY = 0;
    private _gid = 0;

    Reset(column: number, row: number, rawId: number): void {
        this.tileX = column;
        this.tileY = row;
        this._gid = rawId & GID_MASK;
        this.showX = this.showY = 0;
    }

    get gid(): number {
        return this._gid;
    }
}
