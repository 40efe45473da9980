import { Bitmap, type Matrix, type Texture } from '#engine';
import {
    CacheDelete,
    CacheNew,
    ClearObject,
    GID_MASK,
    Rect,
    TileFunc,
    TMXConstants,
    VQAnimation,
    WorldObject,
    type IVQTileObj,
    type MapNode,
    type SimplePt,
    type VQTiledMap,
} from '#core';

const FLIP_X = 1 << 31;
const FLIP_Y = 1 << 30;

/**
 * A picture that stands on the map: a tree, a house, somebody to talk to. Its place is its anchor: the lower left corner,
 * or the middle of the lower edge when it has no picture.
 */
export class VQTileObject extends WorldObject implements IVQTileObj {
    readonly properties: Record<string, string> = {};
    private readonly picture = new Bitmap();
    private _gid = 0;
    private _id: number | undefined;
    private _orgX = 0;
    private _orgY = 0;
    private _npc = 0;
    private effTag = '';
    private effectObj: VQAnimation | null = null;
    /** The box, seen from the anchor. */
    private readonly rectOrg = new Rect();
    /** Stands for a drifting picture at the other end of its way. */
    cacheObj: VQTileObject | null = null;

    Reset(node: MapNode): void {
        ClearObject(this.properties);
        this.name = node.attributes.name ?? '';
        this._id = TileFunc.int(node, 'id') || undefined;
        this._gid = (TileFunc.num(node, 'gid') || 0) | 0;
        this.x = this._orgX = TileFunc.int(node, 'x');
        this.y = this._orgY = TileFunc.int(node, 'y');
        this.width = TileFunc.num(node, 'width') || 0;
        this.height = TileFunc.num(node, 'height') || 0;
        this.rotation = TileFunc.num(node, 'rotation') || 0;
        const properties = TileFunc.child(node, TMXConstants.PROPERTIES);
        if (properties) TileFunc.parseProperties(properties, this.properties);
        this._npc = Number(this.properties.npc) || 0;
        this.dropEffect();
        this.effTag = this.properties.effect ?? '';
        this.picture.texture = null;
        this.clearCache();
    }

    /** Finds the object's box. */
    UpdateOrgRect(map: VQTiledMap): void {
        const { width: w, height: h, rotation } = this,
            box = this.rectOrg;
        if (!this.gid) box.Reset(-(w >> 1), -h, w, h);
        else {
            const set = map.getTilesetByGid(this.gid);
            if (set) {
                const { x, y } = set.tileoffset;
                box.Reset(x, y - h, w, h);
                if (rotation) turn(box, rotation);
            }
        }
        this.UpdRectInfo(0, 0);
    }

    /** Moves the box to where the object stands, in a group that is shifted by so much. */
    UpdRectInfo(dx: number, dy: number): void {
        const { x, y, width, height } = this.rectOrg;
        this.rectObj.Reset(dx + this.x + x, dy + this.y + y, width, height);
    }

    SetOffSet(dx: number, dy: number): void {
        this.x = this._orgX + dx;
        this.y = this._orgY + dy;
        this.UpdRectInfo(0, 0);
    }

    /** Asks for the picture unless it is there. */
    TryToRender(map: VQTiledMap): void {
        if (this.gid && !this.picture.texture) map.getTilesetByGid(this.gid)?.drawObj(this);
    }

    get isAwaitingPicture(): boolean {
        return !!this.gid && !this.picture.texture;
    }

    SetPicture(texture: Texture, matrix: Matrix): void {
        this.picture.texture = texture;
        this.picture.matrix = matrix;
        this.cacheObj?.SetPicture(texture, matrix);
    }

    override Load(): void {
        super.Load();
        this.addChild(this.picture);
        if (!this.effTag || this.effectObj) return;
        const effect = (this.effectObj = CacheNew(VQAnimation));
        effect.Reset();
        this.addChild(effect);
        effect.SetAction(this.effTag, '');
        effect.gotoAndPlay(1, -1);
        effect.SetPos(0, 0);
    }

    /** Shows the picture alone, without a life of its own. */
    LoadObj(): void {
        this.addChild(this.picture);
    }

    override Release(): void {
        this.parent?.removeChild(this);
        this.removeChild(this.picture);
        this.picture.texture = null;
        this.dropEffect();
        this.clearCache();
        super.Release();
    }

    // It moves only with its map and with its group's drift.
    override ResetRect(): void {}
    override SetPos(): void {}

    /** Whether a touch meets one of its pictures: its own box lies elsewhere. */
    HitTest(stageX: number, stageY: number): boolean {
        return !!this.stage && this.children.some(it => it.hitTestPoint(stageX, stageY));
    }

    /** Adds the places where one stands to talk to it. */
    GetPosProperties(out: SimplePt[]): void {
        const pos = TileFunc.points(this.properties.pos);
        if (!pos.length) out.push({ x: this.x, y: this.y });
        for (const [x, y] of pos) out.push({ x: Math.trunc(x), y: Math.trunc(y) });
    }

    /** Shows the picture a second time, so much further on. */
    resetCache(dx: number, dy: number): void {
        if (this.cacheObj) return;
        const copy = (this.cacheObj = CacheNew(VQTileObject)),
            { texture } = this.picture;
        // Its picture comes from here, whenever it is loaded.
        copy._gid = 0;
        copy.x = this.x + dx;
        copy.y = this.y + dy;
        copy.rotation = this.rotation;
        copy.alpha = this.alpha;
        copy.visible = this.visible;
        copy.rectOrg.copyFrom(this.rectOrg);
        if (texture) copy.SetPicture(texture, this.picture.getMatrix());
        copy.LoadObj();
    }

    clearCache(): void {
        this.cacheObj?.Release();
        CacheDelete(this.cacheObj);
        this.cacheObj = null;
    }

    get NPC_ID(): number {
        return this._npc;
    }
    get id(): number | undefined {
        return this._id;
    }
    get gid(): number {
        return this._gid & GID_MASK;
    }
    get flippedX(): boolean {
        return !!(this._gid & FLIP_X);
    }
    get flippedY(): boolean {
        return !!(this._gid & FLIP_Y);
    }
    get flippedAD(): boolean {
        return this.flippedX && this.flippedY;
    }
    get orgX(): number {
        return this._orgX;
    }
    get orgY(): number {
        return this._orgY;
    }

    private dropEffect(): void {
        this.effectObj?.Release();
        CacheDelete(this.effectObj);
        this.effectObj = null;
        this.effTag = '';
    }
}

/** Turns a box about the anchor and returns the upright box around it. */
function turn(box: Rect, degrees: number): void {
    const r = (degrees * Math.PI) / 180,
        cos = Math.cos(r),
        sin = Math.sin(r);
    const xs: number[] = [],
        ys: number[] = [];
    for (const x of [box.x, box.right])
        for (const y of [box.y, box.bottom]) {
            xs.push(x * cos - y * sin);
            ys.push(x * sin + y * cos);
        }
    const left = Math.min(...xs),
        top = Math.min(...ys);
    box.Reset(left, top, Math.max(0, ...xs) - left, Math.max(0, ...ys) - top);
}
