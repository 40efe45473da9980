import { SceneMgr, ScreenMaskEle } from '#core';

/** Lies on the ground, under those who stand there. */
export class ScreenMaskEleGround extends ScreenMaskEle {
    protected override get layer() {
        return SceneMgr.Ins.MapLayer_Ground;
    }
}
