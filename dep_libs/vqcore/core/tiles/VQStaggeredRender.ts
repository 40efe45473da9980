import { Point } from '#engine';
import { VQTileRender, TMXConstants, type TileMapSize } from '#core';

/** Maps whose every second line is shifted by half a tile. Conversions return one shared point, overwritten each time. */
export class VQStaggeredRender extends VQTileRender {
    /** Lines with this lowest bit are not shifted: 0 for odd, 1 for even. */
    private _staggerindexV = 0;
    /** Columns are shifted, not rows. */
    private _staggeraxisX = false;
    private _rowheight = 0;
    private _columnwidth = 0;
    private readonly pt = new Point();

    Reset(
        columns: number,
        rows: number,
        tilewidth: number,
        tileheight: number,
        _hexsidelength: number,
        staggeraxis?: string,
        staggerindex?: string,
    ): boolean {
        this._staggeraxisX = staggeraxis === 'x';
        this._staggerindexV = staggerindex === 'odd' ? 0 : 1;
        this._rowheight = tileheight >> 1;
        this._columnwidth = tilewidth >> 1;
        return this.Init(rows, columns, tilewidth, tileheight);
    }

    override canRender(map: TileMapSize & { orientation?: string }): boolean {
        return map.orientation === TMXConstants.ORIENTATION_STAGGERED && super.canRender(map);
    }

    /** Corner of the tile's box. */
    override tileToPixelCoords(column: number, row: number): Point {
        const shift = ((this._staggeraxisX ? column : row) & 1) ^ this._staggerindexV;
        if (this._staggeraxisX) return this.pt.setTo(column * this._columnwidth, row * this.tileheight + this._rowheight * shift);
        return this.pt.setTo(column * this.tilewidth + this._columnwidth * shift, row * this._rowheight);
    }

    /** For shifted rows that begin with the odd ones. */
    override pixelToTileCoords(x: number, y: number): Point {
        const fx = x / this.tilewidth,
            fy = y / this.tileheight + 0.5,
            cx = Math.floor(fx),
            cy = Math.floor(fy);
        const a = fy - cy - (fx - cx),
            b = fx - cx + (fy - cy) - 1;
        if (a < 0 && b < 0) return this.pt.setTo(cx, 2 * cy - 2);
        if (a < 0 && b > 0) return this.pt.setTo(cx, 2 * cy - 1);
        if (a > 0 && b < 0) return this.pt.setTo(cx - 1, 2 * cy - 1);
        return this.pt.setTo(cx, 2 * cy);
    }

    override pixelToTileX(x: number, y: number): number {
        return this.pixelToTileCoords(x, y).x;
    }

    override pixelToTileY(y: number, x: number): number {
        return this.pixelToTileCoords(x, y).y;
    }
}
