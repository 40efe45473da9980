import { DisplayObjectContainer } from '../display/DisplayObjectContainer';
import { Shape } from '../display/Shape';
import { uiElement } from './UIElement';
import { Step } from './Validator';

const LARGEST = 2048;

/** A filled rectangle with an outline and rounded corners. */
export class Rect extends uiElement(DisplayObjectContainer) {
    private surface = new Shape();
    private look = { fillColor: 0, fillAlpha: 1, strokeColor: 0, strokeAlpha: 1, strokeWeight: 0, ellipseWidth: 0, ellipseHeight: 0 };

    constructor() {
        super();
        this._touchEnabled = true;
        this._node.addChild(this.surface._node);
        this._ownNodes = 1;
    }

    get fillColor(): number {
        return this.look.fillColor;
    }
    set fillColor(v: number) {
        if (v !== undefined && v !== null) this.set('fillColor', v);
    }
    get fillAlpha(): number {
        return this.look.fillAlpha;
    }
    set fillAlpha(v: number) {
        this.set('fillAlpha', v);
    }
    get strokeColor(): number {
        return this.look.strokeColor;
    }
    set strokeColor(v: number) {
        this.set('strokeColor', v);
    }
    get strokeAlpha(): number {
        return this.look.strokeAlpha;
    }
    set strokeAlpha(v: number) {
        this.set('strokeAlpha', v);
    }
    get strokeWeight(): number {
        return this.look.strokeWeight;
    }
    set strokeWeight(v: number) {
        this.set('strokeWeight', v);
    }
    /** Width and height of the ellipse whose quarters are the corners. */
    get ellipseWidth(): number {
        return this.look.ellipseWidth;
    }
    set ellipseWidth(v: number) {
        this.set('ellipseWidth', v);
    }
    get ellipseHeight(): number {
        return this.look.ellipseHeight;
    }
    set ellipseHeight(v: number) {
        this.set('ellipseHeight', v);
    }

    private set(key: keyof Rect['look'], value: number): void {
        if (this.look[key] === value) return;
        this.look[key] = value;
        this._mark(Step.layout);
    }

    override _arrange(width: number, height: number): void {
        const g = this.surface.graphics.clear(),
            o = this.look;
        const w = Math.min(width, LARGEST),
            h = Math.min(height, LARGEST);
        if (o.strokeWeight > 0 && o.strokeAlpha !== 0) {
            g.lineStyle(o.strokeWeight, o.strokeColor, o.strokeAlpha);
            this.outline(o.strokeWeight / 2, w, h);
        }
        if (o.fillAlpha !== 0) {
            g.lineStyle().beginFill(o.fillColor, o.fillAlpha);
            this.outline(o.strokeWeight, w, h);
        }
    }

    private outline(inset: number, width: number, height: number): void {
        const g = this.surface.graphics,
            w = width - 2 * inset,
            h = height - 2 * inset,
            { ellipseWidth, ellipseHeight } = this.look;
        if (w <= 0 || h <= 0) return;
        if (ellipseWidth || ellipseHeight) g.drawRoundRect(inset, inset, w, h, ellipseWidth, ellipseHeight || ellipseWidth);
        else g.drawRect(inset, inset, w, h);
    }
}
