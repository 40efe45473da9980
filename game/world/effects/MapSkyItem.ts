import { WorldInfoMgr } from '#core';
import { CurveFlight, MapSkillObj } from '#game';

/** How far aside the fall starts, for its height. */
const SLANT = 0.7;

/** Falls from high above the screen onto a point, ever faster. It hurts nobody. */
export class MapSkyItem extends MapSkillObj {
    private readonly flight = new CurveFlight();

    /** @param side 1 comes from the left, else from the right */
    Create(name: string, scaleX: number, scaleY: number, x: number, y: number, side: number): boolean {
        const height = WorldInfoMgr.Ins.CameraW,
            fromX = x + (side === 1 ? -SLANT : SLANT) * height;
        this.flight.start(fromX, y - height, x, y, this.flight.totalT);
        // The look needs no descriptor.
        if (!this.appear(name, fromX, y - height, scaleX, scaleY) && this.SetSeqAction(name)) this.PlayAction(1, -1);
        return true;
    }

    SetTotalT(ms: number): void {
        this.flight.totalT = ms;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        if (this.fly(this.flight, dt)) this.Release();
    }
}
