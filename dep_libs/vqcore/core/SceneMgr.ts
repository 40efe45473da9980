import { DisplayObjectContainer, type Stage } from '#engine';
import { Ins, UIMgr } from '#core';

/** The layers of the scene. */
export class SceneMgr {
    static get Ins(): SceneMgr { return Ins(SceneMgr); }

    Stage: Stage | null = null;
    readonly GameLayer = new DisplayObjectContainer();
    /** Above the windows, from the bottom to the top. */
    readonly UIFlyLayer = new DisplayObjectContainer();
    readonly ScreenEffect = new DisplayObjectContainer();
    readonly Top4 = new DisplayObjectContainer();
    readonly Top3 = new DisplayObjectContainer();
    readonly Top2 = new DisplayObjectContainer();
    readonly Top1 = new DisplayObjectContainer();

    Init(stage: Stage): boolean {
        this.Stage = stage;
        stage.addChild(this.GameLayer);
        const done = UIMgr.Ins.Init(this.GameLayer);
        for (const layer of [this.UIFlyLayer, this.ScreenEffect, this.Top4, this.Top3, this.Top2, this.Top1]) this.GameLayer.addChild(layer);
        return done;
    }

    /** Shows or hides the bars beside the game. */
    showBanner(_visible: boolean): void {}
}
