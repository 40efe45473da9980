import type { Point } from '#engine';

/** Size of a tile map, in tiles and of each tile. */
export interface TileMapSize {
    rows: number;
    cols: number;
    tilewidth: number;
    tileheight: number;
}

/** Turns pixels into tiles and back; each orientation of maps has its own way. */
export class VQTileRender implements TileMapSize {
    rows = 0;
    cols = 0;
    tilewidth = 0;
    tileheight = 0;

    Init(rows: number, cols: number, tilewidth: number, tileheight: number): boolean {
        this.rows = rows;
        this.cols = cols;
        this.tilewidth = tilewidth;
        this.tileheight = tileheight;
        return true;
    }

    canRender(map: TileMapSize): boolean {
        return map.rows === this.rows && map.cols === this.cols && map.tilewidth === this.tilewidth && map.tileheight === this.tileheight;
    }

    pixelToTileCoords(_x: number, _y: number): Point | null {
        return null;
    }

    pixelToTileX(x: number, _y: number): number {
        return x;
    }

    pixelToTileY(y: number, _x: number): number {
        return y;
    }

    tileToPixelCoords(_column: number, _row: number): Point | null {
        return null;
    }
}
