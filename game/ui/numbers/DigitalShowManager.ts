import { DisplayObjectContainer } from '#engine';
import { CacheDelete, CacheNew, Ins, RhythmMgr, SceneMgr, type IUpdate } from '#core';
import { DIGITAL, DigitalShow } from '#game';

/** The numbers that rise from roles on the map, and from parts of windows. */
export class DigitalShowManager extends DisplayObjectContainer implements IUpdate {
    static get Ins(): DigitalShowManager {
        return Ins(DigitalShowManager);
    }

    private readonly arrayDigitalShow: DigitalShow[] = [];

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
        if (parent) this.show(parent, text, x, y, kind);
    }

    private show(parent: DisplayObjectContainer, text: string, x: number, y: number, kind: DIGITAL): void {
        const number = CacheNew(DigitalShow);
        if (!number.setNum(text, kind)) {
            CacheDelete(number);
            return;
        }
        Object.assign(number, { x, y, scaleX: 1, scaleY: 1 });
        parent.addChild(number);
        this.arrayDigitalShow.push(number);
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
