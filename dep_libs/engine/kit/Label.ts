import { TextField } from '../text/TextField';
import { uiElement } from './UIElement';

/** A text in a layout. It is as large as its text, and breaks its lines where it is given a width. */
export class Label extends uiElement(TextField) {
    /** Lines break at this width. */
    override get maxWidth(): number {
        return this._maxW;
    }
    override set maxWidth(v: number) {
        this._maxW = v > 0 ? v : Infinity;
        this._maxWidth = v > 0 ? v : NaN;
        this._textChanged();
        this._resized();
    }

    /** Called for everything that changes what the field shows. */
    override _redraw(): void {
        super._redraw();
        this.invalidateSize();
    }

    /** The width that breaks the lines: from the layout around, or set; its own never does. */
    override _boxWidth(): number {
        return isNaN(this._boxW) && isNaN(this._width) ? NaN : this._w;
    }
    override _boxHeight(): number {
        return isNaN(this._boxH) && isNaN(this._height) ? NaN : this._h;
    }

    override _measure(): void {
        this._contentW = Math.ceil(this._layout(this._width).width);
        this._contentH = Math.ceil(this._layout(this._boxWidth()).height);
    }

    override _setBox(w: number, h: number): void {
        const before = this._boxWidth();
        super._setBox(w, h);
        // Other lines make another height.
        if (before !== this._boxWidth()) this.invalidateSize();
    }

    override _arrange(): void {
        super._redraw();
    }
}
