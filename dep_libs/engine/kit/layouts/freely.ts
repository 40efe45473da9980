/*
 * Measures and arranges children by their constraints, each axis on its own, where NaN stands for
 * a constraint that is not set. Arranging settles a child's size first, because its position may
 * depend on it.
 */
import type { UIContainer } from '../UIContainer';

/** Room that children need where their constraints put them. */
export function measureFreely(target: UIContainer): void {
    let width = 0,
        height = 0;
    for (const c of target._members()) {
        width = Math.max(width, need(c._ownW, c._atLeft, c._atRight, c._centerX, c._x - c._originX));
        height = Math.max(height, need(c._ownH, c._atTop, c._atBottom, c._centerY, c._y - c._originY));
    }
    target.setMeasuredSize(width, height);
}

function need(size: number, near: number, far: number, centre: number, at: number): number {
    // Off-centre children need the shift on both sides: a size of 100 shifted by 20 needs 140,
    // where it then stands from 40 to 140.
    if (!isNaN(centre)) return size + 2 * Math.abs(centre);
    if (isNaN(near) && isNaN(far)) return size + at;
    return size + (near || 0) + (far || 0);
}

/** Puts each child where its constraints say; a coordinate without any is left alone, so that tweens may move it. */
export function arrangeFreely(target: UIContainer, width: number, height: number): void {
    let reachX = 0,
        reachY = 0;
    for (const c of target._members()) {
        c._setBox(stretch(width, c._atLeft, c._atRight, c._percentW), stretch(height, c._atTop, c._atBottom, c._percentH));
        const x = place(width, c._w, c._atLeft, c._atRight, c._centerX, c._x - c._originX);
        const y = place(height, c._h, c._atTop, c._atBottom, c._centerY, c._y - c._originY);
        c._place(x, y);
        reachX = Math.max(reachX, x + c._w);
        reachY = Math.max(reachY, y + c._h);
    }
    target.setContentSize(reachX, reachY);
}

function stretch(room: number, near: number, far: number, percent: number): number {
    // Two edges fix the size and win over a percentage; a room too small for them gives 0.
    if (!isNaN(near) && !isNaN(far)) return Math.max(0, room - near - far);
    return isNaN(percent) ? NaN : Math.round((room * percent) / 100);
}

function place(room: number, size: number, near: number, far: number, centre: number, at: number): number {
    // The centre wins over both edges, and the near edge over the far one. With only a far edge of
    // 10, a size of 80 in a room of 300 stands at 210.
    if (!isNaN(centre)) return Math.round((room - size) / 2 + centre);
    if (!isNaN(near)) return near;
    return isNaN(far) ? at : room - far - size;
}
