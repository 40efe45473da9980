import { LayoutBase } from '#engine';
import { Degree2Radian } from '#core';
import type { RingGroup } from '#game';

/** Places the rows of a ring on an ellipse: the front one below and full size, those behind smaller and paler. */
export class RingLayout extends LayoutBase {
    private halfW = 0;
    private halfH = 0;
    private leastScale = 0.8;
    private leastAlpha = 0.5;

    get ringTarget(): RingGroup | null {
        return this._target as RingGroup | null;
    }

    /** Half the width and half the height of the ellipse; at first those of the group. */
    get a(): number {
        return (this.halfW ||= (this._target?.width ?? 0) / 2);
    }
    set a(v: number) {
        this.halfW = v;
        this.changed();
    }
    get b(): number {
        return (this.halfH ||= (this._target?.height ?? 0) / 2);
    }
    set b(v: number) {
        this.halfH = v;
        this.changed();
    }

    /** Scale and alpha of what stands at the very back. */
    get scaleRange(): number {
        return this.leastScale;
    }
    set scaleRange(v: number) {
        this.leastScale = v;
        this.changed();
    }
    get fadeRange(): number {
        return this.leastAlpha;
    }
    set fadeRange(v: number) {
        this.leastAlpha = v;
        this.changed();
    }

    override updateDisplayList(width: number, height: number): void {
        super.updateDisplayList(width, height);
        const ring = this.ringTarget,
            count = ring?.numElements ?? 0;
        if (!ring || !count) return;
        const { a, b } = this,
            phase = Degree2Radian(ring.moveAngle),
            order: { y: number; i: number }[] = [];
        for (let i = 0; i < count; i++) {
            const row = ring.getElementAt(i);
            if (!row) continue;
            const turn = (2 * Math.PI * i) / count + phase,
                depth = (1 + Math.cos(turn)) / 2;
            // Rows turn around their middle, unless they say otherwise.
            if (!row.anchorOffsetX && !row.anchorOffsetY) {
                row.anchorOffsetX = row.width / 2;
                row.anchorOffsetY = row.height / 2;
            }
            row.scaleX = row.scaleY = Math.max(this.scaleRange, Math.min(1, this.scaleRange + depth));
            row.alpha = Math.max(this.fadeRange, Math.min(1, this.fadeRange + depth));
            row.x = width / 2 + a * Math.sin(turn);
            row.y = height / 2 + b * Math.cos(turn);
            // Rows beside each other differ by rounding only.
            order.push({ y: Math.round(row.y * 1000), i });
        }
        order.sort((p, q) => p.y - q.y || p.i - q.i);
        order.forEach(({ i }, at) => ring.setChildIndex(ring.getElementAt(i)!, at));
    }
}
