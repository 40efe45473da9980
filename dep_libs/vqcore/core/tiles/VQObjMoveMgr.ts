import { nearView, RhythmMgr, WorldInfoMgr, type IUpdate, type VQTiledMap, type VQTileObject, type VQTileObjGroup } from '#core';

/** Lets the pictures of a group drift for ever: what leaves the span at one end comes in at the other. */
export class VQObjMoveMgr implements IUpdate {
    private group: VQTileObjGroup | null = null;
    private map: VQTiledMap | null = null;
    /** Pixels in a ms. */
    private speed = 0;
    private begin = 0;
    private end = 0;
    private isVertical = false;

    reset(group: VQTileObjGroup, map: VQTiledMap): void {
        const p = group.properties;
        this.group = group;
        this.map = map;
        this.speed = Number(p.moveSpdX || p.moveSpd) || 0;
        this.begin = Number(p.moveBegX || p.moveBeg) || 0;
        this.end = Number(p.moveEndX || p.moveEnd) || 0;
        this.isVertical = Number(p.moveDirY) === 1;
        RhythmMgr.Ins.Register(this, 0);
    }

    clear(): void {
        RhythmMgr.Ins.UnRegister(this);
        this.group = this.map = null;
    }

    OnUpdate(dt: number): void {
        const group = this.group!,
            map = this.map!,
            near = nearView(WorldInfoMgr.Ins.GetCameraRect(), map.x, map.y);
        let at = 0;
        for (const obj of group.GetAllObject() as VQTileObject[]) {
            this.move(obj, dt * this.speed);
            obj.UpdRectInfo(group.x, group.y);
            const copy = obj.cacheObj;
            if (copy) {
                copy.UpdRectInfo(group.x, group.y);
                // The copy has its picture from the object, which may be far from the view.
                if (copy.rectObj.IntersectTest(near)) obj.TryToRender(map);
                at = group.Attach(copy, near, at, map);
            }
            at = group.Attach(obj, near, at, map);
        }
    }

    private move(obj: VQTileObject, way: number): void {
        const { begin, end } = this,
            span = end - begin,
            axis = this.isVertical ? 'y' : 'x',
            size = this.isVertical ? obj.height : obj.width;
        const from = (obj[axis] += way),
            to = from + size,
            copy = obj.cacheObj;
        if (copy) {
            copy[axis] += way;
            if (to >= begin && from <= end) return;
            obj[axis] = copy[axis];
            obj.clearCache();
        } else if (from < begin && begin < to) this.double(obj, span);
        else if (from < end && end < to) this.double(obj, -span);
        else if (to < begin) obj[axis] += span;
        else if (from > end) obj[axis] -= span;
    }

    private double(obj: VQTileObject, offset: number): void {
        obj.resetCache(this.isVertical ? 0 : offset, this.isVertical ? offset : 0);
    }
}
