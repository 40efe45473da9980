/*
 * Lays out a text as a row of sprites, one for each letter found in the font. A change of font,
 * text or spacing runs `_setLetters`, which places the whole line anew and stores the measured
 * size that `_contentBounds` reports.
 */
import type { Rectangle } from '../base/geometry';
import { DisplayObject } from '../display/DisplayObject';
import { Sprite } from '../display/pixi';
import type { BitmapFont } from './BitmapFont';

/** One line of letters from a bitmap font; letters that the font lacks are left out. */
export class BitmapText extends DisplayObject {
    _font: BitmapFont | null = null;
    _text = '';
    _letterSpacing = 0;
    _textWidth = 0;
    _textHeight = 0;

    /**
     * Grows to the longest line so far; sprites beyond the current text stay here for reuse.
     */
    private readonly letters: Sprite[] = [];

    get font(): BitmapFont | null {
        return this._font;
    }
    set font(v: BitmapFont | null) {
        if (this._font === v) return;
        this._font = v ?? null;
        this._setLetters();
    }

    get text(): string {
        return this._text;
    }
    set text(v: string) {
        // Null and undefined become an empty text, numbers their digits.
        v = String(v ?? '');
        if (this._text === v) return;
        this._text = v;
        this._setLetters();
    }

    /** Points between two letters. */
    get letterSpacing(): number {
        return this._letterSpacing;
    }
    set letterSpacing(v: number) {
        if (this._letterSpacing === v) return;
        this._letterSpacing = v;
        this._setLetters();
    }

    get textWidth(): number {
        return this._textWidth;
    }
    get textHeight(): number {
        return this._textHeight;
    }

    override _contentBounds(out: Rectangle): Rectangle {
        // NaN stands for a size that was not set; a set one wins over the measured one.
        return out.setTo(0, 0, isNaN(this._width) ? this._textWidth : this._width, isNaN(this._height) ? this._textHeight : this._height);
    }

    _setLetters(): void {
        let used = 0,
            x = 0,
            height = 0;
        // Goes by code points, which matches the keys that `String.fromCodePoint` makes for the
        // font.
        for (const letter of this._font ? this._text : '') {
            const texture = this._font!.getTexture(letter);
            if (!texture) {
                // Fonts of digits seldom hold a blank; it takes a third of their height.
                if (letter === ' ') x += height / 3;
                continue;
            }
            const sprite = (this.letters[used] ??= new Sprite());
            sprite.texture = texture._pixi;
            sprite.x = x;
            if (!sprite.parent) this._node.addChild(sprite);
            used++;
            x += texture.width + this._letterSpacing;
            height = Math.max(height, texture.height);
        }
        // Left over from a longer text: taken off the node but kept in the list.
        for (const letter of this.letters.slice(used)) if (letter.parent) this._node.removeChild(letter);
        // Takes off the spacing after the last letter: widths 10 and 12 with spacing 2 bring `x`
        // to 26 and the width to 24.
        this._textWidth = used ? x - this._letterSpacing : 0;
        this._textHeight = height;
    }
}
