import { getScreenHeight, getScreenWidth, SpdLayer } from '#core';
import { MapSkillObj } from '#game';

/** px in a ms. */
const SPEED = 0.5;
/** How far beyond the edge of the screen an arrow is gone. */
const MARGIN = 50;

/** Flies straight at its target, wherever that goes. Times are in ms. */
export class MapFlyArrow extends MapSkillObj {
    /** After the hit it flies on, out of the screen. */
    mThrough = false;
    /** The arrow stays after the hit, until a subclass releases it. */
    protected bArrowEft = false;
    protected mHited = false;
    private speed = SPEED;
    private passTime = 0;
    private shootDelay = 0;
    /** From reaching the target to the hit. */
    private hitDelay = 0;
    /** When the target was reached; 0 before. */
    private doHitTime = 0;
    private xOff = 0;
    private yOff = 0;
    private mXSpd = 0;
    private mYSpd = 0;

    /** The target must be added before. */
    Create(action: string, x: number, y: number, scaleX: number, scaleY: number, times = -1, shootDelay = 0, hitDelay = 0): boolean {
        this.shootDelay = shootDelay;
        this.hitDelay = hitDelay;
        this.speed = SPEED;
        this.passTime = this.doHitTime = this.xOff = this.yOff = this.mXSpd = this.mYSpd = 0;
        this.mHited = this.mThrough = false;
        if (!this.appear(action, x, y, scaleX, scaleY, times)) return false;
        if (this.dstTargets) this.turnTo(this.dstTargets.worldCX - x, this.dstTargets.worldCY - y);
        return true;
    }

    SetSpeed(factor: number): void {
        this.speed = SPEED * (factor || 1);
    }

    /** Where it strikes, from the middle of the target. */
    SetHitTargetOff(x: number, y: number): void {
        this.xOff = x;
        this.yOff = y;
    }

    protected override enterScene(): void {
        if (this.passTime >= this.shootDelay) super.enterScene();
        else this.UpdFRateSTD(SpdLayer.rate);
    }

    CheckOutScreen(): boolean {
        const { scrX: x, scrY: y } = this;
        return x < -MARGIN || y < -MARGIN || x > getScreenWidth() + MARGIN || y > getScreenHeight() + MARGIN;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        if ((this.passTime += dt) < this.shootDelay) return;
        if (!this.parent) this.enterScene();
        if (this.mHited) return this.flyOn(dt);
        const target = this.dstTargets;
        if (!target?.parent) return this.Release();
        if (!this.doHitTime) this.approach(target.worldCX + this.xOff - this.worldX, target.worldCY + this.yOff - this.worldY, dt);
        if (!this.doHitTime || this.passTime < this.doHitTime + this.hitDelay) return;
        this.mHited = true;
        if (this.roleOwner) this.OnHitTarget();
        this.flyOn(0);
    }

    private approach(dx: number, dy: number, dt: number): void {
        const step = this.speed * dt,
            way = Math.hypot(dx, dy) - this.rectObj.height / 2;
        if (way <= step) {
            this.doHitTime = this.passTime;
            return;
        }
        this.SetPos(this.worldX + (dx * step) / way, this.worldY + (dy * step) / way);
        this.turnTo(dx, dy);
        if (this.mXSpd || this.mYSpd) return;
        this.mXSpd = (dx * this.speed) / way;
        this.mYSpd = (dy * this.speed) / way;
    }

    private flyOn(dt: number): void {
        if (this.mThrough && (this.mXSpd || this.mYSpd) && !this.CheckOutScreen())
            this.SetPos(this.worldX + this.mXSpd * dt, this.worldY + this.mYSpd * dt);
        else if (!this.bArrowEft) this.Release();
    }

    private turnTo(dx: number, dy: number): void {
        if (!this.actEventMgr.ActionInfo?.arrowNoRotaion) this.curAction.RotateTo(dx, dy);
    }
}
