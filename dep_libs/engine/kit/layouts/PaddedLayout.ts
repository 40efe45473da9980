import { LayoutBase } from './LayoutBase';

/** Where in the spare room an element stands, by the name of its alignment. */
export const SHARE: Record<string, number> = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

/** What layouts share that keep a margin around the content and align the elements in their places. */
export abstract class PaddedLayout extends LayoutBase {
    _padLeft = 0;
    _padRight = 0;
    _padTop = 0;
    _padBottom = 0;
    _alignX = 'left';
    _alignY = 'top';

    get paddingLeft(): number {
        return this._padLeft;
    }
    set paddingLeft(v: number) {
        this._padLeft = +v || 0;
        this.changed();
    }
    get paddingRight(): number {
        return this._padRight;
    }
    set paddingRight(v: number) {
        this._padRight = +v || 0;
        this.changed();
    }
    get paddingTop(): number {
        return this._padTop;
    }
    set paddingTop(v: number) {
        this._padTop = +v || 0;
        this.changed();
    }
    get paddingBottom(): number {
        return this._padBottom;
    }
    set paddingBottom(v: number) {
        this._padBottom = +v || 0;
        this.changed();
    }
    /** All four sides at once. */
    set padding(v: number) {
        this._padLeft = this._padRight = this._padTop = this._padBottom = +v || 0;
        this.changed();
    }

    /** "left", "center", "right", or "justify", which makes each element as wide as its place. */
    get horizontalAlign(): string {
        return this._alignX;
    }
    set horizontalAlign(v: string) {
        this._alignX = v;
        this.changed();
    }
    /** "top", "middle", "bottom", or "justify". */
    get verticalAlign(): string {
        return this._alignY;
    }
    set verticalAlign(v: string) {
        this._alignY = v;
        this.changed();
    }
}
