import { Tween } from '../../tween/Tween';
import type { Image } from '../Image';
import { Step } from '../Validator';
import { Range } from './Range';

/** Fills its part `thumb` as far as the value says; a new value is reached over `slideDuration` ms. */
export class ProgressBar extends Range {
    slideDuration = 500;
    _direction = 'ltr';
    private slide = { at: 0 };
    private goal = 0;

    /** "ltr", "rtl", "ttb" or "btt". */
    get direction(): string {
        return this._direction;
    }
    set direction(v: string) {
        this._direction = v;
        this._mark(Step.layout);
    }

    /** The value that the bar shows at this moment. */
    get shownValue(): number {
        return this.slide.at;
    }

    override _valueCommitted(): void {
        super._valueCommitted();
        if (this.goal === this._value && this.slide.at >= this._min && this.slide.at <= this._max) return;
        this.goal = this._value;
        Tween.removeAll(this.slide);
        if (this.slideDuration > 0 && this._created) {
            Tween.get(this.slide, { onChange: this.slid, context: this }).to({ at: this._value }, this.slideDuration, 'quadOut');
        } else this.slide.at = this._value;
    }

    private slid(): void {
        this._mark(Step.layout);
    }

    override _arrange(width: number, height: number): void {
        super._arrange(width, height);
        const thumb = this.thumbPart;
        if (!thumb) return;
        const span = this._max - this._min,
            part = span > 0 ? Math.max(0, Math.min(1, (this.slide.at - this._min) / span)) : 0;
        const w = thumb._w,
            h = thumb._h,
            upright = this._direction === 'ttb' || this._direction === 'btt';
        const grid = (thumb as Image).scale9Grid ?? (thumb as Image).texture?.scale9Grid,
            picture = (thumb as Image).texture;
        // Round ends keep their shape down to the smallest fill.
        const ends = !grid || !picture ? 0 : upright ? picture.height - grid.height : picture.width - grid.width;
        const full = upright ? h : w,
            length = part > 0 ? Math.max(Math.min(ends, full), Math.round(full * part)) : 0;
        const x = thumb._x - thumb._originX,
            y = thumb._y - thumb._originY;
        if (upright) thumb._setBox(w, length);
        else thumb._setBox(length, h);
        // The other directions need a bar that is pinned, so that the layout puts it back each time.
        if (this._direction === 'rtl' && !(isNaN(thumb._atLeft) && isNaN(thumb._atRight))) thumb._place(x + w - length, y);
        else if (this._direction === 'btt' && !(isNaN(thumb._atTop) && isNaN(thumb._atBottom))) thumb._place(x, y + h - length);
    }

    override _left(): void {
        Tween.removeAll(this.slide);
        this.slide.at = this._value;
        super._left();
    }
}
