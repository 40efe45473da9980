import type { Stage } from '#engine';
import { Ins } from '#core';

/** The layers of the scene. */
export class SceneMgr {
    static get Ins(): SceneMgr { return Ins(SceneMgr); }

    Stage: Stage | null = null;

    Init(stage: Stage): boolean {
        this.Stage = stage;
        return true;
    }
}
