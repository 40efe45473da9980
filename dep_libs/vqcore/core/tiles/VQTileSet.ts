import { clearTimeout, LOAD_AHEAD, Matrix, Point, resources, setTimeout, SpriteSheet, type Texture } from '#engine';
import {
    LOCK_KIND,
    RandGet,
    ResMgr,
    TileFunc,
    TMXConstants,
    VQTile,
    VQTileImage,
    type MapNode,
    type VQTiledMap,
    type VQTileObject,
} from '#core';

const MAX_TRIES = 99;
const RETRY_DT = 4000;
const RETRY_MORE = 3000;
const PRIORITY = -2;
/** Shown while a tile's picture is on its way. */
const PLACEHOLDER = 'road01_png';

/** Pictures of one image, by the ids that a map's tiles and objects have. The image is loaded when something wants to be drawn. */
export class VQTileSet {
    name = '';
    firstgid = 0;
    lastgid = 0;
    spacing = 0;
    margin = 0;
    tilewidth = 0;
    tileheight = 0;
    /** Where its tiles are drawn from their place. */
    readonly tileoffset = new Point();
    readonly properties: Record<string, string> = {};
    private readonly image = new VQTileImage();
    private columns = 0;
    private sheet: SpriteSheet | null = null;
    private hasTryTimes = 0;
    private retry = 0;
    private readonly lsningTiles: (VQTile | VQTileObject)[] = [];

    Reset(node: MapNode): void {
        this.Destroy();
        this.name = node.attributes.name ?? '';
        this.firstgid = TileFunc.int(node, 'firstgid');
        this.spacing = TileFunc.int(node, 'spacing');
        this.margin = TileFunc.int(node, 'margin');
        this.tilewidth = TileFunc.int(node, 'tilewidth');
        this.tileheight = TileFunc.int(node, 'tileheight');
        for (const child of node.children) {
            if (child.localName === TMXConstants.IMAGE) this.image.Reset(child);
            else if (child.localName === TMXConstants.TILE_OFFSET)
                this.tileoffset.setTo(TileFunc.num(child, 'x') || 0, TileFunc.num(child, 'y') || 0);
            else if (child.localName === TMXConstants.PROPERTIES) TileFunc.parseProperties(child, this.properties);
        }
        this.columns = Math.trunc((this.image.width || 0) / (this.tilewidth + this.spacing)) || 0;
        const rows = Math.trunc((this.image.height || 0) / (this.tileheight + this.margin)) || 0;
        this.lastgid = this.firstgid + this.columns * rows - 1;
    }

    get hasPicture(): boolean {
        return this.image.isLoaded;
    }

    /** It was asked for, and may still come. */
    get isAwaitingPicture(): boolean {
        const { isLoaded, source, fullpath } = this.image;
        return !isLoaded && resources.mayCome(resources.has(source) ? source : fullpath);
    }

    contains(gid: number): boolean {
        return this.firstgid <= gid && gid <= this.lastgid;
    }

    /** Puts a tile's picture on the map. */
    drawTile(map: VQTiledMap, tile: VQTile): void {
        const { bitmap } = tile;
        bitmap.texture = this.GetTileTexture(tile) ?? resources.get(PLACEHOLDER);
        bitmap.x = tile.showX;
        bitmap.y = tile.showY;
        map.addChild(bitmap);
    }

    /** Gives an object its picture: standing on the object's place, stretched to its size, flipped as its id says. */
    drawObj(obj: VQTileObject): void {
        const texture = this.GetObjTexture(obj);
        if (!texture) return;
        const { width, height, flippedX, flippedY } = obj,
            sx = width / texture.width,
            sy = height / texture.height;
        const left = this.tileoffset.x * sx,
            top = (this.tileoffset.y - this.tileheight) * sy;
        obj.SetPicture(
            texture,
            new Matrix(flippedX ? -sx : sx, 0, 0, flippedY ? -sy : sy, flippedX ? left + width : left, flippedY ? top + height : top),
        );
    }

    /** Null while the image loads; the tile gets its picture later. */
    GetTileTexture(tile: VQTile): Texture | null {
        return this.image.isLoaded ? this.GetTextureImm(tile.gid) : this.wait(tile);
    }

    GetObjTexture(obj: VQTileObject): Texture | null {
        if (this.image.isLoaded) return this.GetTextureImm(obj.gid);
        return this.lsningTiles.includes(obj) ? null : this.wait(obj);
    }

    /** The part of the image that an id stands for. */
    GetTextureImm(gid: number): Texture {
        const sheet = (this.sheet ??= new SpriteSheet(this.image.texture!));
        // A set of one picture serves higher ids too.
        const i = this.contains(gid) ? gid - this.firstgid : 0,
            key = `${this.name}_${this.firstgid}_${i}`;
        const column = i % this.columns,
            row = Math.floor(i / this.columns),
            { tilewidth: w, tileheight: h, spacing, margin } = this;
        return sheet.getTexture(key) ?? sheet.createTexture(key, column * (w + spacing) + spacing, row * (h + margin) + margin, w, h);
    }

    loadAhead(): void {
        if (!this.image.isLoaded && resources.has(this.image.source)) this.TryToLoadRes(LOAD_AHEAD);
    }

    TryToLoadRes(priority = PRIORITY): void {
        const { source, fullpath } = this.image;
        if (resources.has(source)) ResMgr.Ins.getResAsync(source, t => this.OnImageLoaded(source, t, source), null, priority);
        else ResMgr.Ins.getResByUrl(fullpath, t => this.OnImageLoaded(source, t, fullpath), null, priority);
    }

    /** @param lockKey what the image was locked under */
    OnImageLoaded(source: string, texture: Texture | null, lockKey = source): void {
        const isOurs = source === this.image.source && !this.image.isLoaded;
        if (!isOurs) {
            if (texture) ResMgr.Ins.unlockFile(LOCK_KIND.RES, lockKey);
            return;
        }
        if (!texture) {
            if (++this.hasTryTimes < MAX_TRIES) this.retry = setTimeout(this.TryToLoadRes, this, RETRY_DT + RandGet(RETRY_MORE));
            return;
        }
        this.image.take(texture, lockKey);
        for (const it of this.lsningTiles.splice(0)) {
            if (it instanceof VQTile) it.bitmap.texture = this.GetTextureImm(it.gid);
            else this.drawObj(it);
        }
    }

    Destroy(): void {
        clearTimeout(this.retry);
        this.hasTryTimes = 0;
        this.tileoffset.setTo(0, 0);
        this.lsningTiles.length = 0;
        this.image.Destroy();
        this.sheet = null;
        for (const key in this.properties) delete this.properties[key];
    }

    private wait(it: VQTile | VQTileObject): null {
        if (this.lsningTiles.push(it) === 1) this.TryToLoadRes();
        return null;
    }
}
