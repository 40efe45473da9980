import { CacheClear, CacheNew, TileFunc, TMXConstants, VQTile, type MapNode, type VQStaggeredRender, type VQTiledMap } from '#core';

/** A layer of tiles. They are drawn once, on the map itself, in the order of the file. */
export class VQTileLayer {
    name = '';
    rows = 0;
    cols = 0;
    readonly properties: Record<string, string> = {};
    private readonly tiles: VQTile[] = [];

    Reset(node: MapNode): void {
        this.Destroy();
        this.name = node.attributes.name ?? '';
        this.cols = TileFunc.int(node, 'width');
        this.rows = TileFunc.int(node, 'height');
        for (const child of node.children) {
            if (child.localName === TMXConstants.DATA) this.readTiles(child);
            else if (child.localName === TMXConstants.PROPERTIES) TileFunc.parseProperties(child, this.properties);
        }
    }

    TryToRealized(renderer: VQStaggeredRender, map: VQTiledMap): void {
        for (const tile of this.tiles) {
            const set = map.getTilesetByGid(tile.gid);
            if (!set) continue;
            const { x, y } = renderer.tileToPixelCoords(tile.tileX, tile.tileY);
            tile.showX = set.tileoffset.x + x;
            tile.showY = set.tileoffset.y + y + map.tileheight - set.tileheight;
            set.drawTile(map, tile);
        }
    }

    Destroy(): void {
        for (const { bitmap } of this.tiles) {
            bitmap.parent?.removeChild(bitmap);
            bitmap.texture = null;
        }
        CacheClear(this.tiles);
        for (const key in this.properties) delete this.properties[key];
    }

    private readTiles(data: MapNode): void {
        const text = data.children[0]?.text;
        if (data.attributes.encoding !== 'csv' || !text) return;
        const ids = text.trim().split(',').map(Number);
        for (let i = 0; i < this.rows * this.cols; i++) {
            if (ids[i] === 0) continue;
            const tile = CacheNew(VQTile);
            tile.Reset(i % this.cols, Math.floor(i / this.cols), ids[i]);
            this.tiles.push(tile);
        }
    }
}
