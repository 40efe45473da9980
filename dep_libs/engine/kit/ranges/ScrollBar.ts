import { Event } from '../../events/Event';
import { Component } from '../Component';
import type { Scroller } from '../Scroller';
import { isElement, type UIElement } from '../UIElement';
import { Step } from '../Validator';

/** Shows with its part `thumb` which piece of a scroller's content is in sight. */
export abstract class ScrollBar extends Component {
    _followed: Scroller | null = null;
    private thumbPart: UIElement | null = null;

    constructor(private readonly upright: boolean) {
        super();
        this._touchEnabled = false;
    }

    get scroller(): Scroller | null { return this._followed; }
    set scroller(v: Scroller | null) {
        this._followed?.removeEventListener(Event.CHANGE, this.moved, this);
        this._followed = v ?? null;
        v?.addEventListener(Event.CHANGE, this.moved, this);
        this.moved();
    }

    private moved(): void {
        this._mark(Step.layout);
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        if (name === 'thumb' && isElement(part)) this.thumbPart = part;
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        if (part === this.thumbPart) this.thumbPart = null;
    }

    override _arrange(width: number, height: number): void {
        super._arrange(width, height);
        const t = this.thumbPart, view = this._followed?._viewport;
        if (!t || !view) return;
        const [length, content, at] = this.upright ? [height, view.contentHeight, view._scrollV] : [width, view.contentWidth, view._scrollH];
        const all = Math.max(1, content, length), size = Math.round(length * length / all), place = Math.round(length * Math.max(0, at) / all);
        if (this.upright) {
            t._setBox(t._w, size);
            t._place(t._x - t._anchorX, place);
        } else {
            t._setBox(size, t._h);
            t._place(place, t._y - t._anchorY);
        }
    }
}
