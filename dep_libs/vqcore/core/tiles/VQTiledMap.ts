import { reportFault, resources, type Rectangle, type Shape } from '#engine';
import {
    CacheClear,
    CacheNew,
    Config,
    DataAsyncMgr,
    GID_MASK,
    MaskPath,
    nearView,
    regionOutlines,
    SceneMgr,
    TileFunc,
    TMXConstants,
    VQStaggeredRender,
    VQTileLayer,
    VQTileMesh,
    VQTileObjGroup,
    VQTileSet,
    WorldObject,
    type IDataAsync,
    type MapNode,
    type RunPathInfo,
    type SimplePt,
    type TiledPt,
    type VQTileMask,
    type VQTileObject,
} from '#core';

/** Groups and layers of this beginning are notes of the map's makers. */
const IGNORED = 'ig_';

/** Pictures below the walkers. */
const isGround = (layer: VQTileLayer | VQTileObjGroup): layer is VQTileObjGroup => layer instanceof VQTileObjGroup && layer.isNoneType;

type Done = (loaded: boolean) => void;

/** A map: its ground, what stands on it, and where one can walk. */
export class VQTiledMap extends WorldObject implements IDataAsync {
    readonly layerMesh = new VQTileMesh();
    layerMask: VQTileObjGroup | null = null;
    layerObj: VQTileObjGroup | null = null;
    layerRp: VQTileObjGroup | null = null;
    /** Pictures are on the display only while they are near the camera. */
    private dynRegion = false;
    private wantsDynRegion = false;
    private readonly _layers: (VQTileLayer | VQTileObjGroup)[] = [];
    private readonly _tilesets: VQTileSet[] = [];
    private readonly _tilesetCache = new Map<number, VQTileSet>();
    private readonly _properties: Record<string, string> = {};
    private readonly _tmxRenderer = new VQStaggeredRender();
    private readonly maskPath = new MaskPath();
    private outlines: Shape | null = null;
    private _initialized = false;
    private rcRef = '';
    private callback: Done | null = null;
    private receiver: unknown = null;

    constructor() {
        super();
        this.touchChildren = false;
        this.cacheAsBitmap = !!Config.MAP_CACHE;
    }

    /** Loads another map. @param callback runs once the map is read; at once when its file is loaded */
    ReCreate(key: string, dynRegion: boolean, callback: Done | null = null, receiver: unknown = null): boolean {
        this.callback = callback;
        this.receiver = receiver;
        this.rcRef = key;
        this.wantsDynRegion = dynRegion;
        const data = resources.get(key);
        if (data) return this.CreateBase(data);
        DataAsyncMgr.Ins.GetRes(key, this);
        return true;
    }

    OnRCLoadedAsync(data: any, key: string): void {
        if (data && key === this.rcRef) this.CreateBase(data);
    }

    /** Reads a map from its text or its tree; one that can't be used leaves all as it is. */
    CreateBase(data: string | MapNode): boolean {
        let root: MapNode;
        try {
            root = typeof data === 'string' ? TileFunc.parseMap(data) : data;
        } catch (e) {
            reportFault(e);
            return false;
        }
        if (root?.attributes?.orientation !== TMXConstants.ORIENTATION_STAGGERED) return false;
        this.Destroy();
        const { staggeraxis, staggerindex } = root.attributes,
            size = (name: string) => TileFunc.int(root, name);
        this._tmxRenderer.Reset(
            size('width'),
            size('height'),
            size('tilewidth'),
            size('tileheight'),
            size('hexsidelength'),
            staggeraxis,
            staggerindex,
        );
        this.dynRegion = this.wantsDynRegion;
        this.readMapObjects(root.children);
        if (this._layers.some(l => l instanceof VQTileLayer)) this.dynRegion = false;
        this.TryToRealized();
        this._initialized = true;
        // What is out of view loads before the camera gets there.
        void resources.whenQuiet().then(() => this._tilesets.forEach(set => set.loadAhead()));
        // What was asked of the map before it came.
        if (this.x || this.y) this.SetPos(this.x, this.y);
        if (!this.visible) this.ShowAll(false);
        if (Config.show_region) SceneMgr.Ins.MapLayer_BaseObj_BEFF.addChild((this.outlines = regionOutlines(this)));
        this.callback?.call(this.receiver, true);
        return true;
    }

    readMapObjects(children: readonly MapNode[]): boolean {
        this.layerMesh.Reset();
        this.layerMask = this.layerObj = this.layerRp = null;
        for (const node of children) {
            const { name } = node.attributes;
            if (name?.startsWith(IGNORED)) continue;
            if (node.localName === TMXConstants.TILE_SET) {
                const set = CacheNew(VQTileSet);
                set.Reset(node);
                this._tilesets.push(set);
            } else if (node.localName === TMXConstants.LAYER) {
                const layer = CacheNew(VQTileLayer);
                layer.Reset(node);
                this._layers.push(layer);
            } else if (node.localName === TMXConstants.PROPERTIES) TileFunc.parseProperties(node, this._properties);
            else if (node.localName === TMXConstants.OBJECT_GROUP) {
                if (name === TMXConstants.LAYER_MESH) this.layerMesh.ParseInfo(node.children);
                else this.addGroup(node);
            }
        }
        return true;
    }

    TryToRealized(): void {
        for (const layer of this._layers) layer.TryToRealized(this._tmxRenderer, this);
    }

    Destroy(): void {
        this._initialized = false;
        for (const layer of this._layers) layer.Destroy();
        CacheClear(this._layers);
        for (const set of this._tilesets) set.Destroy();
        CacheClear(this._tilesets);
        this._tilesetCache.clear();
        this.outlines?.parent?.removeChild(this.outlines);
        this.outlines = null;
        for (const key in this._properties) delete this._properties[key];
        this.layerMask = this.layerObj = this.layerRp = null;
        this.layerMesh.Reset();
    }

    override Load(): void {
        super.Load();
        this.visible = true;
        SceneMgr.Ins.MapLayer_Ground.addChild(this);
    }

    override Release(): void {
        this.callback = this.receiver = null;
        this.rcRef = '';
        this.Destroy();
        this.parent?.removeChild(this);
        this.removeChildren();
        super.Release();
    }

    override SetPos(x: number, y: number): void {
        for (const layer of this._layers)
            if (layer instanceof VQTileObjGroup && !layer.isNoneType) for (const obj of layer.GetAllObject()) obj.SetOffSet(x, y);
        super.SetPos(x, y);
    }

    ShowAll(visible: boolean): void {
        for (const obj of this.layerObj?.GetAllObject() ?? []) (obj as VQTileObject).visible = visible;
        this.visible = visible;
    }

    /** Puts the pictures near the camera on the display and takes the others off. */
    UpdObjLayer(camera: Rectangle): void {
        if (!this.dynRegion) return;
        const objects = this.layerObj?.GetAllObject() as VQTileObject[] | undefined,
            display = SceneMgr.Ins.MapLayer_BaseObj;
        const near = nearView(camera, 0, 0);
        for (const obj of objects ?? []) {
            if (obj.rectObj.IntersectTest(near)) {
                obj.TryToRender(this);
                if (obj.parent !== display) display.addChild(obj);
            } else if (obj.parent === display) display.removeChild(obj);
        }
        // What is asked for last is loaded first.
        for (const layer of this._layers) if (isGround(layer)) layer.UpdateView(camera, this);
    }

    /** The set that an id belongs to; a set of one picture also serves higher ids that no other set has. */
    getTilesetByGid(gid: number): VQTileSet | null {
        if (!gid) return null;
        const known = this._tilesetCache.get(gid);
        if (known) return known;
        const id = gid & GID_MASK;
        let single: VQTileSet | null = null;
        for (const set of this._tilesets) {
            if (set.contains(id)) return set;
            if (set.firstgid === set.lastgid && set.firstgid <= id) single = set;
        }
        if (single) this._tilesetCache.set(gid, single);
        return single;
    }

    get NeedDynRegion(): boolean {
        return this.dynRegion;
    }
    get tileheight(): number {
        return this._tmxRenderer.tileheight;
    }

    IsMapLoaded(): boolean {
        return this._initialized;
    }

    /** Nothing of the ground in view has come, and it still may. */
    get isAwaitingFiles(): boolean {
        if (!this._initialized) return resources.mayCome(this.rcRef);
        const ground = (this._layers.find(isGround)?.children ?? []) as VQTileObject[];
        return ground.every(it => it.isAwaitingPicture) && ground.some(it => this.getTilesetByGid(it.gid)?.isAwaitingPicture);
    }

    /** Nothing of it is still on its way. */
    get hasPictures(): boolean {
        return this._initialized && this._tilesets.every(set => set.hasPicture);
    }

    GetAllNPC(): VQTileObject[] | null {
        return this.layerObj?.GetAllNPC() ?? null;
    }

    GetOneRunPath(cursor: RunPathInfo, x: number, y: number): boolean {
        return this.layerRp?.GetOneRunPath(cursor, x, y) ?? false;
    }

    CheckDstPt(pt: SimplePt): void {
        const mask = this.masks.find(m => !m.IsInc && m.Contain(pt.x, pt.y));
        mask?.GetRandomPt(pt);
    }

    /** Way points to a goal, the goal included, added to a list. Where there is a mesh, it alone counts. */
    GetPathPt(out: TiledPt[], fromX: number, fromY: number, toX: number, toY: number): boolean {
        if (this.layerMesh.IsOK()) return this.layerMesh.FindPathTo(out, fromX, fromY, toX, toY);
        return !!this.layerMask && this.maskPath.Find(out, this.masks, fromX, fromY, toX, toY);
    }

    private get masks(): readonly VQTileMask[] {
        return (this.layerMask?.GetAllObject() ?? []) as VQTileMask[];
    }

    private addGroup(node: MapNode): void {
        const group = CacheNew(VQTileObjGroup);
        group.Reset(node);
        this._layers.push(group);
        if (group.isMapObject) this.layerObj = group;
        else if (group.isMask) this.layerMask = group;
        else if (group.isRunPath) this.layerRp = group;
    }
}
