import { bezierat2, type SimplePt } from '#core';

/** A flight along a quadratic Bézier curve: `start` it, bend it, then `advance` it each frame and read `x` and `y`. */
export class CurveFlight {
    readonly orgPt: SimplePt = { x: 0, y: 0 };
    readonly ctlPt: SimplePt = { x: 0, y: 0 };
    /** May move during the flight. */
    readonly dstPt: SimplePt = { x: 0, y: 0 };
    /** In ms. */
    totalT = 0;
    passTime = 0;
    x = 0;
    y = 0;

    /** Unbent, it is a straight line that begins slowly. */
    start(fromX: number, fromY: number, toX: number, toY: number, ms: number): this {
        this.x = this.orgPt.x = fromX;
        this.y = this.orgPt.y = fromY;
        this.totalT = ms;
        this.passTime = 0;
        return this.aim(toX, toY).bend(fromX, fromY);
    }

    aim(x: number, y: number): this {
        this.dstPt.x = x;
        this.dstPt.y = y;
        return this;
    }

    /** Sets the control point. */
    bend(x: number, y: number): this {
        this.ctlPt.x = x;
        this.ctlPt.y = y;
        return this;
    }

    /** Bends it to the side at a share of the way. @param side 1 to the right of the way as the screen shows it, -1 to the left */
    arc(share: number, height: number, side = 1): this {
        const { orgPt: from, dstPt: to } = this,
            dx = to.x - from.x,
            dy = to.y - from.y,
            lift = (side * height) / (Math.hypot(dx, dy) || 1);
        return this.bend(Math.trunc(from.x + dx * share - dy * lift), Math.trunc(from.y + dy * share + dx * lift));
    }

    /** 0 to 1. */
    get progress(): number {
        return this.totalT > 0 ? this.passTime / this.totalT : 1;
    }

    /** Returns whether it has arrived. */
    advance(dt: number, ease?: (t: number) => number): boolean {
        this.passTime = Math.min(this.passTime + dt, this.totalT);
        const { orgPt, ctlPt, dstPt, progress } = this,
            t = ease && progress < 1 ? ease(progress) : progress;
        this.x = bezierat2(orgPt.x, ctlPt.x, dstPt.x, t);
        this.y = bezierat2(orgPt.y, ctlPt.y, dstPt.y, t);
        return progress >= 1;
    }
}
