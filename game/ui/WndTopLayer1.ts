import { DisplayObjectContainer } from '#engine';
import { Ins, SceneMgr } from '#core';

/** A layer above all windows, for windows and flying things that nothing may cover. */
export class WndTopLayer1 {
    static get Ins(): WndTopLayer1 {
        return Ins(WndTopLayer1);
    }

    readonly Layer = new DisplayObjectContainer();

    openFor(): void {
        if (!this.Layer.parent) SceneMgr.Ins.UIFlyLayer.addChild(this.Layer);
    }
}
