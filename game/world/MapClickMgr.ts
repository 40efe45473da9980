import { TouchEvent } from '#engine';
import { Ins, SceneMgr, WorldInfoMgr } from '#core';
import { PlayerMainMgr } from '#game';

/** Taps on the map: the hero goes there. */
export class MapClickMgr {
    static get Ins(): MapClickMgr {
        return Ins(MapClickMgr);
    }

    Init(): boolean {
        SceneMgr.Ins.MapLayer_TouchResp.addEventListener(TouchEvent.TAP, this.onTap, this);
        return true;
    }

    private onTap({ stageX, stageY }: TouchEvent): void {
        const world = WorldInfoMgr.Ins;
        PlayerMainMgr.Ins.RunTo(world.StageToWorld_X(stageX), world.StageToWorld_Y(stageY));
    }
}
