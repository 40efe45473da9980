import { DisplayObjectContainer, type Stage } from '#engine';
import { Ins } from '#core';

/** The layers of the scene. */
export class SceneMgr {
    static get Ins(): SceneMgr { return Ins(SceneMgr); }

    Stage: Stage | null = null;
    readonly GameLayer = new DisplayObjectContainer();

    Init(stage: Stage): boolean {
        this.Stage = stage;
        return true;
    }

    /** Shows or hides the bars beside the game. */
    showBanner(_visible: boolean): void {}
}
