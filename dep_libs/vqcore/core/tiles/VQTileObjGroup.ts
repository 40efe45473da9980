import { DisplayObjectContainer, type Rectangle } from '#engine';
import {
    CacheClear,
    CacheDelete,
    CacheNew,
    ClearObject,
    GetDistance2,
    nearView,
    RandGet,
    SceneMgr,
    TileFunc,
    TMXConstants,
    VQObjMoveMgr,
    VQTileMask,
    VQTileObject,
    VQTileRunPath,
    type MapNode,
    type Rect,
    type RunPathInfo,
    type VQStaggeredRender,
    type VQTiledMap,
} from '#core';

/** An object of a map file. */
export interface IVQTileObj {
    readonly id: number | undefined;
    Reset(node: MapNode): void;
    /** Moves it with its map. */
    SetOffSet(dx: number, dy: number): void;
}

enum KIND {
    none,
    mask,
    object,
    runPath,
    mesh,
}

const KINDS: Record<string, KIND> = {
    [TMXConstants.LAYER_MASK]: KIND.mask,
    [TMXConstants.LAYER_OBJ]: KIND.object,
    [TMXConstants.LAYER_RP]: KIND.runPath,
    [TMXConstants.LAYER_MESH]: KIND.mesh,
};
const MAKERS = { [KIND.none]: VQTileObject, [KIND.object]: VQTileObject, [KIND.mask]: VQTileMask, [KIND.runPath]: VQTileRunPath };

/**
 * One group of a map's objects; its name says of which kind: obstacles, ways to patrol, things that stand among the
 * walkers, or any other name for pictures below them, which this container shows.
 */
export class VQTileObjGroup extends DisplayObjectContainer {
    readonly properties: Record<string, string> = {};
    private kind = KIND.none;
    private isIndexed = false;
    private readonly _objectArr: IVQTileObj[] = [];
    private readonly _objectNPC: VQTileObject[] = [];
    private moveMgr: VQObjMoveMgr | null = null;

    Reset(node: MapNode): boolean {
        this.Destroy();
        const { name = '', draworder, opacity, visible } = node.attributes;
        this.name = name;
        this.kind = Object.hasOwn(KINDS, name) ? KINDS[name] : KIND.none;
        this.isIndexed = draworder === TMXConstants.DRAWORDER_INDEX;
        this.x = this.y = 0;
        this.ParseObject(node.children, Number(opacity) || 1, visible !== '0');
        return true;
    }

    ParseObject(children: readonly MapNode[], alpha: number, visible: boolean): void {
        if (this.isMesh) return;
        const make = MAKERS[this.kind as keyof typeof MAKERS];
        for (const node of children) {
            if (node.localName === TMXConstants.PROPERTIES && !this.isRunPath) TileFunc.parseProperties(node, this.properties);
            if (node.localName !== TMXConstants.OBJECT) continue;
            const obj = CacheNew<IVQTileObj>(make);
            obj.Reset(node);
            if (obj instanceof VQTileObject) {
                if (obj.NPC_ID) this._objectNPC.push(obj);
                obj.visible = visible;
                obj.alpha = alpha;
            }
            this._objectArr.push(obj);
        }
        if (this.isNoneType && !this.isIndexed) this.pictures.sort((a, b) => a.orgY - b.orgY);
    }

    TryToRealized(_renderer: VQStaggeredRender, map: VQTiledMap): void {
        if (!this.isNoneType && !this.isMapObject) return;
        if (this.properties.moveSpdX || this.properties.moveSpd) {
            this.moveMgr = CacheNew(VQObjMoveMgr);
            this.moveMgr.reset(this, map);
        }
        const display = this.isMapObject ? SceneMgr.Ins.MapLayer_BaseObj : this;
        for (const obj of this.pictures) {
            obj.UpdateOrgRect(map);
            if (this.isMapObject) obj.Load();
            else obj.LoadObj();
            if (map.NeedDynRegion) continue;
            obj.TryToRender(map);
            display.addChild(obj);
        }
        map.addChild(this);
    }

    /** Follows the camera at the group's own pace, and shows the pictures that are near it. */
    UpdateView(camera: Rectangle, map: VQTiledMap): void {
        const { moveRateX, moveRateY } = this.properties,
            isOwnPace = !!(moveRateX || moveRateY);
        if (moveRateX) this.x = camera.x * (1 - Number(moveRateX) / 100);
        if (moveRateY) this.y = camera.y * (1 - Number(moveRateY) / 100);
        if (this.moveMgr) return;
        const near = nearView(camera, map.x, map.y);
        let at = 0;
        for (const obj of this.pictures) {
            if (isOwnPace) obj.UpdRectInfo(this.x, this.y);
            at = this.Attach(obj, near, at, map);
        }
    }

    /** Shows a picture at its turn when it is near the view, else takes it off; returns the next turn. */
    Attach(obj: VQTileObject, near: Rect, at: number, map: VQTiledMap): number {
        if (!obj.rectObj.IntersectTest(near)) {
            if (obj.parent === this) this.removeChild(obj);
            return at;
        }
        obj.TryToRender(map);
        // What already stands at its turn stays untouched: nothing has to be drawn anew for it.
        if (this.children[at] !== obj) this.addChildAt(obj, at);
        return at + 1;
    }

    Destroy(): void {
        if (this.isNoneType || this.isMapObject) for (const obj of this.pictures) obj.Release();
        this._objectNPC.length = 0;
        ClearObject(this.properties);
        CacheClear(this._objectArr);
        this.moveMgr?.clear();
        CacheDelete(this.moveMgr);
        this.moveMgr = null;
        this.parent?.removeChild(this);
    }

    /** Gives a walker its way: the first time the point nearest to it, then another way from one end to the other. */
    GetOneRunPath(cursor: RunPathInfo, x: number, y: number): boolean {
        const paths = this._objectArr as VQTileRunPath[],
            count = paths.length;
        if (cursor.isFst) {
            let least = Infinity,
                nearest: VQTileRunPath | null = null,
                index = 0;
            for (const path of paths) {
                for (const [i, pt] of path.GetAllPts().entries()) {
                    const distance = GetDistance2(x, y, path.x + pt.x, path.y + pt.y);
                    if (distance >= least) continue;
                    least = distance;
                    nearest = path;
                    index = i;
                }
            }
            if (nearest) cursor.InitWith(nearest, index);
            return !!nearest;
        }
        if (!count) return false;
        const from = RandGet(count);
        for (let i = 0; i < count; i++) {
            const path = paths[(from + i) % count];
            if (path.id === cursor.id) continue;
            cursor.Init(path);
            return true;
        }
        cursor.InitInCircle(paths[(from + count - 1) % count]);
        return true;
    }

    GetAllObject(): readonly IVQTileObj[] {
        return this._objectArr;
    }

    GetAllNPC(): VQTileObject[] {
        return this._objectNPC;
    }

    CheckType(code: number): boolean {
        return this.kind === code;
    }

    get isNoneType(): boolean {
        return this.kind === KIND.none;
    }
    get isMask(): boolean {
        return this.kind === KIND.mask;
    }
    get isMesh(): boolean {
        return this.kind === KIND.mesh;
    }
    get isMapObject(): boolean {
        return this.kind === KIND.object;
    }
    get isRunPath(): boolean {
        return this.kind === KIND.runPath;
    }

    private get pictures(): VQTileObject[] {
        return this._objectArr as VQTileObject[];
    }
}
