import { GetDistance } from '#core';
import { BattleFunc, CurveFlight, MapSkillObj } from '#game';

/** px in a ms. */
const SPEED = 0.4;

/** Is thrown in an arc, and finds its target also when that moves. */
export class MapFlyOrb extends MapSkillObj {
    private readonly flight = new CurveFlight();

    /** The target must be added before. @param share where on the way the arc is highest, 0 to 1 */
    Create(
        name: string,
        x: number,
        y: number,
        scaleX: number,
        scaleY: number,
        speedFactor: number,
        arcHeight: number,
        share: number,
    ): boolean {
        if (!this.dstTargets || !this.appear(name, x, y, scaleX, scaleY)) return false;
        const { worldCX: toX, worldCY: toY } = this.dstTargets,
            ms = Math.ceil(GetDistance(x, y, toX, toY) / (SPEED * (speedFactor || 1)));
        this.flight.start(x, y, toX, toY, ms).arc(share, arcHeight, BattleFunc.GetDirCamp(toX - x, toY - y) === 1 ? -1 : 1);
        return true;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        const target = this.dstTargets;
        if (target?.parent) {
            if (!this.fly(this.flight.aim(target.worldCX, target.worldCY), dt)) return;
            this.OnHitTarget();
        }
        this.Release();
    }
}
