/**
 * Holds the plane geometry used to place and measure things: points, upright rectangles and affine
 * matrices. The objects are mutable, and methods such as setTo, union, concat and invert change
 * the object they are called on, so a caller that needs the old values must clone first. Many
 * return the object itself for chaining. The transform methods write into an object passed as out
 * and make a new one only without it.
 */
export class Point {
    constructor(
        public x = 0,
        public y = 0,
    ) {}

    setTo(x: number, y: number): this {
        this.x = x;
        this.y = y;
        return this;
    }

    copyFrom(p: { x: number; y: number }): this {
        return this.setTo(p.x, p.y);
    }

    clone(): Point {
        return new Point(this.x, this.y);
    }

    equals(p: { x: number; y: number }): boolean {
        return this.x === p.x && this.y === p.y;
    }

    GetDistanceTo(x: number, y: number): number {
        return Math.sqrt(this.GetDistanceTo2(x, y));
    }

    /** Squared distance, for comparisons. */
    GetDistanceTo2(x: number, y: number): number {
        return (this.x - x) ** 2 + (this.y - y) ** 2;
    }

    static distance(a: { x: number; y: number }, b: { x: number; y: number }): number {
        return Math.hypot(a.x - b.x, a.y - b.y);
    }
}

export class Rectangle {
    constructor(
        public x = 0,
        public y = 0,
        public width = 0,
        public height = 0,
    ) {}

    get left(): number {
        return this.x;
    }
    /**
     * The right edge stays where it is, so the width must be changed while x still has its old
     * value: x 10 and width 20 with left set to 25 give width 5. Beyond the right edge the width
     * turns negative.
     */
    set left(v: number) {
        this.width += this.x - v;
        this.x = v;
    }
    get right(): number {
        return this.x + this.width;
    }
    /**
     * Only the size changes here; x stays, unlike with the left edge.
     */
    set right(v: number) {
        this.width = v - this.x;
    }
    get top(): number {
        return this.y;
    }
    set top(v: number) {
        this.height += this.y - v;
        this.y = v;
    }
    get bottom(): number {
        return this.y + this.height;
    }
    set bottom(v: number) {
        this.height = v - this.y;
    }

    setTo(x: number, y: number, width: number, height: number): this {
        this.x = x;
        this.y = y;
        this.width = width;
        this.height = height;
        return this;
    }

    copyFrom(r: Rectangle): this {
        return this.setTo(r.x, r.y, r.width, r.height);
    }

    clone(): Rectangle {
        return new Rectangle(this.x, this.y, this.width, this.height);
    }

    /**
     * Negative sizes, which the edge setters can produce, count as empty too.
     */
    isEmpty(): boolean {
        return this.width <= 0 || this.height <= 0;
    }

    setEmpty(): void {
        this.setTo(0, 0, 0, 0);
    }

    /**
     * The left and top edges belong to the rectangle, the right and bottom ones do not, so a point
     * on the border of two neighbours lies in just one of them.
     */
    contains(x: number, y: number): boolean {
        return x >= this.x && x < this.x + this.width && y >= this.y && y < this.y + this.height;
    }

    containsPoint(p: { x: number; y: number }): boolean {
        return this.contains(p.x, p.y);
    }

    /**
     * Touching is enough here: spans of 0 to 10 and 10 to 20 meet, although contains() leaves the
     * far edge out.
     */
    intersects(r: Rectangle): boolean {
        return Math.max(this.x, r.x) <= Math.min(this.right, r.right) && Math.max(this.y, r.y) <= Math.min(this.bottom, r.bottom);
    }

    /** Grows to hold another rectangle; an empty one takes its place. */
    union(r: Rectangle): this {
        if (r.isEmpty()) return this;
        // Without this case an empty rectangle at 0, 0 would pull the result to the origin.
        // Armature.bounds() starts from such a one.
        if (this.isEmpty()) return this.copyFrom(r);
        const x = Math.min(this.x, r.x),
            y = Math.min(this.y, r.y);
        // right and bottom depend on x, y and the size, and are read as arguments before setTo
        // overwrites those.
        return this.setTo(x, y, Math.max(this.right, r.right) - x, Math.max(this.bottom, r.bottom) - y);
    }

    equals(r: Rectangle): boolean {
        return this.x === r.x && this.y === r.y && this.width === r.width && this.height === r.height;
    }
}

/** x' = a x + c y + tx, y' = b x + d y + ty. */
export class Matrix {
    constructor(
        public a = 1,
        public b = 0,
        public c = 0,
        public d = 1,
        public tx = 0,
        public ty = 0,
    ) {}

    setTo(a: number, b: number, c: number, d: number, tx: number, ty: number): this {
        this.a = a;
        this.b = b;
        this.c = c;
        this.d = d;
        this.tx = tx;
        this.ty = ty;
        return this;
    }

    copyFrom(m: Matrix): this {
        return this.setTo(m.a, m.b, m.c, m.d, m.tx, m.ty);
    }

    identity(): this {
        return this.setTo(1, 0, 0, 1, 0, 0);
    }

    /** This matrix first, then the other. */
    concat(m: Matrix): this {
        const { a, b, c, d, tx, ty } = this;
        // All six values are worked out before any is written, so a matrix may also be joined to
        // itself. A shift by -5, -2 followed by a scale of 2 with a shift of 100, 50 gives tx = 90
        // and ty = 46.
        return this.setTo(
            a * m.a + b * m.c,
            a * m.b + b * m.d,
            c * m.a + d * m.c,
            c * m.b + d * m.d,
            tx * m.a + ty * m.c + m.tx,
            tx * m.b + ty * m.d + m.ty,
        );
    }

    invert(): this {
        const { a, b, c, d, tx, ty } = this;
        const det = a * d - b * c;
        // A flattened matrix, say with a scale of 0, has no inverse, and dividing would give
        // infinite or NaN values. The result here sends every point to -tx, -ty instead.
        if (!det) return this.setTo(0, 0, 0, 0, -tx, -ty);
        // A scale of 2 with a shift of 10, 20 has det 4 and becomes a scale of 0.5 with a shift of
        // -5, -10.
        return this.setTo(d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det);
    }

    /**
     * The coordinates come in as numbers, so out may be the very point they were read from.
     */
    transformPoint(x: number, y: number, out = new Point()): Point {
        return out.setTo(this.a * x + this.c * y + this.tx, this.b * x + this.d * y + this.ty);
    }

    /** Smallest upright rectangle around a transformed one. */
    transformRect(r: Rectangle, out = new Rectangle()): Rectangle {
        const { a, b, c, d, tx, ty } = this;
        // Each new coordinate is a part from x plus a part from y, and the two vary independently.
        // The smallest sum is therefore the sum of the smallest parts, which spares working out
        // four corners.
        const x1 = a * r.x,
            x2 = a * r.right,
            y1 = c * r.y,
            y2 = c * r.bottom;
        const u1 = b * r.x,
            u2 = b * r.right,
            v1 = d * r.y,
            v2 = d * r.bottom;
        // Kept without tx and ty, because the sizes below are differences of unshifted values.
        const left = Math.min(x1, x2) + Math.min(y1, y2),
            top = Math.min(u1, u2) + Math.min(v1, v2);
        return out.setTo(left + tx, top + ty, Math.max(x1, x2) + Math.max(y1, y2) - left, Math.max(u1, u2) + Math.max(v1, v2) - top);
    }
}
