import { BitmapFont } from '../text/BitmapFont';
import { BitmapText } from '../text/BitmapText';
import { kitHooks } from './kitHooks';
import { uiElement } from './UIElement';

/** A line in a bitmap font that is named by its resource key. */
export class BitmapLabel extends uiElement(BitmapText) {
    _fontKey: string | BitmapFont = '';

    override get font(): any {
        return this._fontKey;
    }
    override set font(v: any) {
        v ??= '';
        if (v === this._fontKey) return;
        this._fontKey = v;
        if (typeof v !== 'string' || !v) this.useFont(v || null);
        else {
            kitHooks.assets?.getAsset(
                v,
                font => {
                    if (this._fontKey === v) this.useFont(font instanceof BitmapFont ? font : null);
                },
                this,
            );
        }
    }

    private useFont(font: BitmapFont | null): void {
        this._font = font;
        this._setLetters();
    }

    override _setLetters(): void {
        super._setLetters();
        this.invalidateSize();
    }

    override _measure(): void {
        this._contentW = this._textWidth;
        this._contentH = this._textHeight;
    }
}
