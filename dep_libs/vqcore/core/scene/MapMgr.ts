import { DisplayObjectContainer, Rectangle, reportFault } from '#engine';
import {
    Config,
    E_COPY_MAP_POS,
    Ins,
    MapObject,
    RhythmMgr,
    SceneMgr,
    VQScrObserver,
    VQTiledMap,
    WorldInfoMgr,
    WorldObject,
    type RunPathInfo,
    type SimplePt,
    type TiledPt,
    type VQTileObject,
} from '#core';

const COMPACT_DT = 1500;
const COPY_MAP_CORNER = -32;

interface Shake {
    CameraShakeX: number;
    CameraShakeY: number;
    CameraShakeT: number;
    CameraShakeShowT: number;
    CameraShakePassT: number;
}

type MapDone = (loaded: boolean) => void;

/** The map under the camera, all that lives on it, and every question about its ways. */
export class MapMgr extends DisplayObjectContainer {
    static get Ins(): MapMgr {
        return Ins(MapMgr);
    }

    private readonly tiledMap = new VQTiledMap();
    /** Stands in the map's place, behind a battle for instance. */
    private readonly copyMapBG = new VQTiledMap();
    private copyMapBGW = 0;
    private copyMapBGH = 0;
    private copyMapLeft = 0;
    /** It waits for its pictures; until then the map itself stays. */
    private isCopyAwaited = false;
    // A slot is emptied at once and dropped later, so that objects may come and go during a walk.
    private dicData: (WorldObject | null)[] = [];
    private readonly slots = new Map<WorldObject, number>();
    private passtime = 0;
    /** It shows at the next frame: by then the camera has been put where the view begins, and nothing else need load. */
    private isNewMap = false;
    private readonly shakeData: Shake[] = [];
    private readonly view = new Rectangle();

    Init(parentLayer: DisplayObjectContainer): boolean {
        parentLayer.addChild(this);
        parentLayer.y = Config.CAMERA_OFFY || 0;
        VQScrObserver.addEventListener(VQScrObserver.SIZE_CHG, this.OnSizeChg, this);
        return RhythmMgr.Ins.Register(this, 0);
    }

    /** Replaces the map. @param callback runs once the map stands; at once when its file is loaded */
    CreateMap(
        key: string,
        left: number,
        top: number,
        right: number,
        bottom: number,
        callback?: MapDone | null,
        receiver?: unknown,
    ): boolean {
        const world = WorldInfoMgr.Ins;
        this.tiledMap.Release();
        this.copyMapBG.Release();
        this.isCopyAwaited = false;
        world.SetWorldRect(left, top, right - left, bottom - top);
        world.SetCameraPos(left, top);
        const done = this.tiledMap.ReCreate(key, true, loaded => {
            // A map that comes late shows at once, not only when the camera moves.
            if (this.tiledMap.parent) this.attach();
            callback?.call(receiver, loaded);
        });
        this.tiledMap.Load();
        this.tiledMap.SetPos(0, 0);
        this.isNewMap = true;
        return done;
    }

    /**
     * Shows another map in the middle of the view, or takes it away.
     * @param hideMain whether the map itself is gone meanwhile @param left where its ground begins
     */
    ShowCopyMapRC(show: boolean, key: string | null = null, width = 0, height = 0, hideMain = true, left = 0): boolean {
        this.copyMapBG.Release();
        if (show) {
            this.copyMapBGW = width;
            this.copyMapBGH = height;
            this.copyMapLeft = left;
            this.copyMapBG.ReCreate(key ?? '', false);
            this.copyMapBG.Load();
        }
        this.isCopyAwaited = show && hideMain;
        if (this.isCopyAwaited) this.changeMaps();
        else if (hideMain) this.tiledMap.ShowAll(true);
        this.UpdateCopyMapPos();
        return true;
    }

    SetMapPos(x: number, y: number): void {
        this.tiledMap.SetPos(x, y);
        this.attach();
    }

    /** The player sees no map, because its files have not come yet. */
    get isAwaitingFiles(): boolean {
        return this.tiledMap.isAwaitingFiles;
    }

    DestroyCurMap(): void {
        this.tiledMap.Release();
    }

    /** Moves a point that lies in an obstacle to the obstacle's edge. */
    CheckDstPt(pt: SimplePt): void {
        this.tiledMap.CheckDstPt(pt);
    }

    /** Way points to a goal, the goal included; false when nobody can go there. */
    GetPathPt(out: TiledPt[], fromX: number, fromY: number, toX: number, toY: number): boolean {
        return this.tiledMap.GetPathPt(out, fromX, fromY, toX, toY);
    }

    /** The same, by the navigation mesh alone. */
    GetNavPathPt(out: TiledPt[], fromX: number, fromY: number, toX: number, toY: number): boolean {
        return this.tiledMap.layerMesh.FindPathTo(out, fromX, fromY, toX, toY);
    }

    GetOneRunPath(cursor: RunPathInfo, x: number, y: number): boolean {
        return this.tiledMap.GetOneRunPath(cursor, x, y);
    }

    GetAllNPC(): VQTileObject[] | null {
        return this.tiledMap.GetAllNPC();
    }

    IsMapLoaded(): boolean {
        return this.tiledMap.IsMapLoaded();
    }

    RegisterObj(obj: WorldObject): void {
        if (!this.slots.has(obj)) this.slots.set(obj, this.dicData.push(obj) - 1);
    }

    UnRegisterObj(obj: WorldObject): void {
        const at = this.slots.get(obj);
        if (at === undefined) return;
        this.dicData[at] = null;
        this.slots.delete(obj);
    }

    /** Number of objects that live on the map. */
    get objectCount(): number {
        return this.slots.size;
    }

    /** Releases every loose object. */
    ReleaseFlyObj(): void {
        for (let i = this.dicData.length - 1; i >= 0; i--) {
            const obj = this.dicData[i];
            if (obj instanceof MapObject && obj.CanBeRelease()) obj.Release();
        }
    }

    /** Swings the view by so many pixels, once in a period; times in ms. */
    ShakeScr(shakeX: number, shakeY: number, periodMs: number, durationMs: number): void {
        this.shakeData.push({
            CameraShakeX: shakeX,
            CameraShakeY: shakeY,
            CameraShakeT: periodMs,
            CameraShakeShowT: durationMs,
            CameraShakePassT: 0,
        });
    }

    OnUpdate(dt: number): void {
        if (this.isNewMap) this.attach();
        if (this.isCopyAwaited) this.changeMaps();
        this.passtime += dt;
        if (this.passtime > COMPACT_DT) {
            this.passtime = 0;
            this.compact();
        }
        for (let i = this.dicData.length - 1; i >= 0; i--) {
            try {
                this.dicData[i]?.OnUpdateFR(dt);
            } catch (e) {
                reportFault(e);
            }
        }
        const { MapLayer_BaseObj, MapLayer_GroundObj } = SceneMgr.Ins;
        sortByY(MapLayer_BaseObj);
        sortByY(MapLayer_GroundObj);
        if (this.shakeData.length) this.shake(dt);
    }

    OnCameraUpdate(): void {
        const { x, y, width, height } = WorldInfoMgr.Ins.GetCameraRectFin();
        // Whole pixels: between them, neighbouring pictures of the ground would show a seam.
        this.scrollRect = this.view.setTo(Math.round(x), Math.round(y), width, height);
        this.attach();
    }

    OnSizeChg(): void {
        this.UpdateCopyMapPos();
    }

    /** Either map shows whole, never a black field with pictures missing. */
    private changeMaps(): void {
        const isThere = this.copyMapBG.hasPictures;
        this.copyMapBG.ShowAll(isThere);
        this.tiledMap.ShowAll(!isThere);
        this.isCopyAwaited = !isThere;
    }

    private UpdateCopyMapPos(): void {
        if (!this.copyMapBG.parent) return;
        const world = WorldInfoMgr.Ins,
            { copyMapBGW: width, copyMapLeft: left } = this,
            isCentred = Config.COPY_MAP_POS === E_COPY_MAP_POS.center;
        // Neither side of the view shows where the ground ends.
        const x = isCentred ? Math.min(-left, Math.max((world.CameraW - width) >> 1, world.CameraW - left - width)) : COPY_MAP_CORNER,
            y = isCentred ? (world.CameraH - this.copyMapBGH) >> 1 : COPY_MAP_CORNER;
        this.copyMapBG.SetPos(world.CmToWorld_X(x), world.CmToWorld_Y(y));
    }

    /** Puts what is near the camera on the display and takes the rest off. */
    private attach(): void {
        this.isNewMap = false;
        this.tiledMap.UpdObjLayer(WorldInfoMgr.Ins.GetCameraRectFin());
    }

    private compact(): void {
        if (this.slots.size === this.dicData.length) return;
        this.dicData = this.dicData.filter(o => o);
        this.dicData.forEach((o, i) => this.slots.set(o!, i));
    }

    private shake(dt: number): void {
        let x = 0,
            y = 0;
        for (let i = this.shakeData.length - 1; i >= 0; i--) {
            const s = this.shakeData[i];
            if (s.CameraShakePassT >= s.CameraShakeShowT) {
                this.shakeData.splice(i, 1);
                continue;
            }
            s.CameraShakePassT = Math.min(s.CameraShakePassT + dt, s.CameraShakeShowT);
            const swing = Math.sin((2 * Math.PI * (s.CameraShakePassT % s.CameraShakeT)) / s.CameraShakeT);
            x += s.CameraShakeX * swing;
            y += s.CameraShakeY * swing;
        }
        WorldInfoMgr.Ins.SetShakeOffset(x, y);
    }
}

/** Draws what stands lower in front. Children that are no world objects keep their place. */
function sortByY(layer: DisplayObjectContainer): void {
    const children = layer.children;
    let last = -Infinity,
        isSorted = true;
    for (let i = 0; i < children.length; i++) {
        const c = children[i];
        if (!(c instanceof WorldObject)) continue;
        if (c.worldY < last) {
            isSorted = false;
            break;
        }
        last = c.worldY;
    }
    if (isSorted) return;
    for (let i = 0; i < children.length - 1; i++) {
        const c = children[i];
        if (!(c instanceof WorldObject)) continue;
        let least = c.worldY,
            at = i;
        for (let k = i + 1; k < children.length; k++) {
            const other = children[k];
            if (other instanceof WorldObject && other.worldY < least) {
                least = other.worldY;
                at = k;
            }
        }
        layer.swapChildrenAt(i, at);
    }
}
