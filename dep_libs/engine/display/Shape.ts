import type { Rectangle } from '../base/geometry';
import { DisplayObject } from './DisplayObject';
import { DisplayObjectContainer } from './DisplayObjectContainer';
import { Graphics as PixiGraphics, type Container } from './pixi';

/** Draws lines and filled shapes. A fill or line holds until it is changed or ended. */
export class Graphics {
    private fillColor = -1;
    private fillAlpha = 1;
    private lineWidth = 0;
    private lineColor = 0;
    private lineAlpha = 1;

    constructor(readonly _pixi: PixiGraphics) {}

    clear(): this {
        this._pixi.clear();
        this.fillColor = -1;
        this.lineWidth = 0;
        return this;
    }

    beginFill(color: number, alpha = 1): this {
        this.fillColor = color;
        this.fillAlpha = alpha;
        return this;
    }

    endFill(): this {
        this.fillColor = -1;
        return this;
    }

    /** A width of 0 draws no line. */
    lineStyle(width = 0, color = 0, alpha = 1): this {
        this.lineWidth = width;
        this.lineColor = color;
        this.lineAlpha = alpha;
        return this;
    }

    drawRect(x: number, y: number, width: number, height: number): this {
        this._pixi.rect(x, y, width, height);
        return this.paint();
    }

    drawRoundRect(x: number, y: number, width: number, height: number, ellipseWidth: number, ellipseHeight = ellipseWidth): this {
        this._pixi.roundRect(x, y, width, height, Math.min(ellipseWidth, ellipseHeight) / 2);
        return this.paint();
    }

    drawCircle(x: number, y: number, radius: number): this {
        this._pixi.circle(x, y, radius);
        return this.paint();
    }

    /** Closed shape through points given as x, y, x, y ... */
    drawPolygon(points: number[]): this {
        this._pixi.poly(points, true);
        return this.paint();
    }

    /** Open line through points given as x, y, x, y ... */
    drawPolyline(points: number[]): this {
        this._pixi.poly(points, false);
        if (this.lineWidth > 0) this._pixi.stroke({ width: this.lineWidth, color: this.lineColor, alpha: this.lineAlpha });
        return this;
    }

    private paint(): this {
        if (this.fillColor >= 0) this._pixi.fill({ color: this.fillColor, alpha: this.fillAlpha });
        if (this.lineWidth > 0 && this.lineAlpha > 0)
            this._pixi.stroke({ width: this.lineWidth, color: this.lineColor, alpha: this.lineAlpha });
        if (this.fillColor < 0 && !(this.lineWidth > 0)) this._pixi.fill({ color: 0, alpha: 0 });
        return this;
    }
}

function boundsOf(g: PixiGraphics, out: Rectangle): Rectangle {
    const b = g.context.bounds;
    return b.width > 0 || b.height > 0 ? out.setTo(b.x, b.y, b.width, b.height) : out.setTo(0, 0, 0, 0);
}

export class Shape extends DisplayObject {
    readonly graphics: Graphics;

    constructor() {
        super();
        this.graphics = new Graphics(this._node as PixiGraphics);
    }

    override _createNode(): Container {
        return new PixiGraphics();
    }

    override _contentBounds(out: Rectangle): Rectangle {
        return boundsOf(this._node as PixiGraphics, out);
    }
}

/** A container with a drawing surface of its own below its children. */
export class Sprite extends DisplayObjectContainer {
    private _surface: Shape | null = null;

    get graphics(): Graphics {
        if (!this._surface) this.addChildAt((this._surface = new Shape()), 0);
        return this._surface!.graphics;
    }
}
