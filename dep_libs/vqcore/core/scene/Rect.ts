import { Rectangle } from '#engine';

/** Which point of a rectangle a coordinate means: its left or top, its middle, its right or bottom. */
export type Anchor = 0 | 1 | 2;

/** Rectangle of the scene: camera, world, and the box of each object. */
export class Rect extends Rectangle {
    Reset(x: number, y: number, w: number, h: number): void {
        this.setTo(x, y, w, h);
    }

    GetX(anchor: Anchor): number {
        return anchor >= 0 && anchor <= 2 ? this.x + (this.width * anchor) / 2 : 0;
    }

    GetY(anchor: Anchor): number {
        return anchor >= 0 && anchor <= 2 ? this.y + (this.height * anchor) / 2 : 0;
    }

    /** Moves the rectangle; its size stays. */
    SetX(x: number, anchor: Anchor): void {
        this.x += x - this.GetX(anchor);
    }

    SetY(y: number, anchor: Anchor): void {
        this.y += y - this.GetY(anchor);
    }

    /** Changes the size around the anchor. */
    SetW(w: number, anchor: Anchor): void {
        if (anchor === 1 || anchor === 2) this.x -= ((w - this.width) * anchor) / 2;
        this.width = w;
    }

    SetH(h: number, anchor: Anchor): void {
        if (anchor === 1 || anchor === 2) this.y -= ((h - this.height) * anchor) / 2;
        this.height = h;
    }

    /** Rectangles that only touch do meet. */
    IntersectTest(other: Rectangle): boolean {
        return this.intersects(other);
    }

    get centerX(): number {
        return this.x + this.width / 2;
    }
    get centerY(): number {
        return this.y + this.height / 2;
    }
    get maxY(): number {
        return this.y + this.height;
    }
}
