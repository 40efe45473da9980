import { DisplayObjectContainer } from '#engine';
import { CacheDelete, CacheNew, Ins, Observer, RhythmMgr, SceneMgr, type IUpdate } from '#core';
import { DIGITAL, DigitalShow, EVT_MAP } from '#game';

/** What a number needs for itself. */
const ROOM = { x: 90, y: 42 };

/** The numbers that rise from roles on the map, and from parts of windows. */
export class DigitalShowManager extends DisplayObjectContainer implements IUpdate {
    static get Ins(): DigitalShowManager {
        return Ins(DigitalShowManager);
    }

    private readonly arrayDigitalShow: DigitalShow[] = [];

    constructor() {
        super();
        // Numbers of a battle that was left must not float over the next map.
        Observer.addEventListener(EVT_MAP, this.clear, this);
    }

    Load(): void {
        SceneMgr.Ins.MapLayer_Ground_FLOAT.addChild(this);
        RhythmMgr.Ins.Register(this);
    }

    Release(): void {
        this._parent?.removeChild(this);
        RhythmMgr.Ins.UnRegister(this);
    }

    /** In coordinates of the map. */
    AddDigitalShow(text: string, x: number, y: number, kind: DIGITAL): void {
        this.show(this, text, x, y, kind);
    }

    AddUIDgShow(parent: DisplayObjectContainer | null | undefined, text: string, x = 0, y = 0, kind = DIGITAL.heal): void {
        if (!parent) return;
        // Gains of quick steps add up: their numbers would lie over each other.
        for (const it of this.arrayDigitalShow.slice()) {
            if (it.parent !== parent || it.alpha < 1 || !(Number(it.wanted) > 0 && Number(text) > 0)) continue;
            text = `+${Number(it.wanted) + Number(text)}`;
            this.RemoveDigitalShow(it);
        }
        this.show(parent, text, x, y, kind);
    }

    private show(parent: DisplayObjectContainer, text: string, x: number, y: number, kind: DIGITAL): void {
        if (!text) return;
        const number = Object.assign(CacheNew(DigitalShow), { x, y, scaleX: 1, scaleY: 1 });
        parent.addChild(number);
        number.setNum(text, kind);
        // Two quick hits on one target stand above each other.
        const lies = (it: DigitalShow) =>
            it.parent === parent && it.isNew && Math.abs(it.x - number.x) < ROOM.x && Math.abs(it.y - number.y) < ROOM.y;
        while (this.arrayDigitalShow.some(lies)) number.y -= ROOM.y;
        this.arrayDigitalShow.push(number);
    }

    private clear(): void {
        for (const number of this._children.slice()) if (number instanceof DigitalShow) this.RemoveDigitalShow(number);
    }

    RemoveDigitalShow(number: DigitalShow): void {
        const at = this.arrayDigitalShow.indexOf(number);
        if (at >= 0) this.arrayDigitalShow.splice(at, 1);
        CacheDelete(number);
    }

    OnUpdate(dt: number): void {
        for (let i = this.arrayDigitalShow.length - 1; i >= 0; i--) this.arrayDigitalShow[i].OnUpdate(dt);
    }
}
