import { TouchEvent } from '#engine';
import { Ins, MapMgr, SceneMgr, WorldInfoMgr, type SimplePt, type VQTileObject } from '#core';
import { BattleMgr, OK_ONLY, PlayerMainMgr, RUN_FOR, SpMapMgr, WndConfirm, type IRunToCB } from '#game';

/** Squared distances: the hero stands by somebody; a tap means the gate. */
const BESIDE = 1000,
    AT_GATE = 10000;

/** Taps on the map: on a monster, on somebody to talk to, on the gate, or on the ground. */
export class MapClickMgr implements IRunToCB {
    static get Ins(): MapClickMgr {
        return Ins(MapClickMgr);
    }

    private dstNPC: VQTileObject | null = null;

    Init(): boolean {
        SceneMgr.Ins.MapLayer_TouchResp.addEventListener(TouchEvent.TAP, this.onTap, this);
        return true;
    }

    private onTap({ stageX, stageY }: TouchEvent): void {
        const team = PlayerMainMgr.Ins;
        if (!BattleMgr.Ins.CanRun() || !team.IsHeroOK() || SpMapMgr.Ins.HitTest(stageX, stageY)) return;
        const npc = MapMgr.Ins.GetAllNPC()?.find(it => it.HitTest(stageX, stageY)),
            x = Math.floor(WorldInfoMgr.Ins.StageToWorld_X(stageX)),
            y = Math.floor(WorldInfoMgr.Ins.StageToWorld_Y(stageY)),
            gate = team.gatePos;
        if (npc) this.visit(npc);
        else if (gate && (gate.x - x) ** 2 + (gate.y - y) ** 2 < AT_GATE) team.RunToFor(gate.x, gate.y, RUN_FOR.gate);
        else team.RunTo(x, y, true);
    }

    private visit(npc: VQTileObject): void {
        const team = PlayerMainMgr.Ins,
            places: SimplePt[] = [];
        this.dstNPC = npc;
        if (team.GetDisTo2(npc.worldX, npc.worldY) < BESIDE) return this.onRunToEnd(true);
        npc.GetPosProperties(places);
        if (places.length) team.hero.CmdMgr.RunTo(places[0].x, places[0].y, this);
    }

    onRunToEnd(reached: boolean): void {
        const npc = this.dstNPC;
        if (!reached || !npc) return;
        PlayerMainMgr.Ins.SetHeroDirTo(npc.worldX, npc.worldY);
        WndConfirm.Ins.openFor(`${npc.NPC_ID}: 干嘛?`, OK_ONLY);
    }
}
