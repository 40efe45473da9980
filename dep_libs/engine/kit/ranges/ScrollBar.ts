/*
 * Sizes and places a thumb along a track so that it mirrors how far a followed scroller has moved.
 * Assigning the scroller moves the listeners from the old one to the new; a scroll or a resize of
 * the content then merely marks the layout as stale. The arithmetic waits for `_arrange`, which
 * reads the viewport afresh, so no scroll position is stored here.
 */
import { Event } from '../../events/Event';
import { Component } from '../Component';
import { CONTENT_RESIZED } from '../Group';
import type { Scroller } from '../Scroller';
import { isElement, type UIElement } from '../UIElement';
import { Step } from '../Validator';

/** Of a long content the thumb stays this long. */
const SHORTEST = 24;

/** Shows with its part `thumb` which piece of a scroller's content is in sight. */
export abstract class ScrollBar extends Component {
    _followed: Scroller | null = null;
    private thumbPart: UIElement | null = null;

    constructor(private readonly upright: boolean) {
        super();
        this._touchEnabled = false;
    }

    get scroller(): Scroller | null {
        return this._followed;
    }
    set scroller(v: Scroller | null) {
        const old = this._followed;
        this._followed = v ?? null;
        // Removing comes before adding, so setting the same scroller again leaves it with one
        // listener of each type.
        for (const type of [Event.CHANGE, CONTENT_RESIZED]) {
            old?.removeEventListener(type, this.moved, this);
            v?.addEventListener(type, this.moved, this);
        }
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
        const t = this.thumbPart,
            view = this._followed?._viewport;
        if (!t || !view) return;
        const [length, shown, content, at] = this.upright
            ? [height, view._h, view.contentHeight, view._scrollV]
            : [width, view._w, view.contentWidth, view._scrollH];
        // Never below 1 or the visible length, so content that fits gives a thumb as long as the
        // track. Track 200, view 200 and content 800 give a thumb of 50.
        const all = Math.max(1, content, shown),
            size = Math.round(Math.max(Math.min(length, SHORTEST), (length * shown) / all));
        // Clamped, so scrolling past an end keeps the thumb on the track. In that example, 300
        // scrolled gives 150 * 300 / 600 = 75.
        const place = Math.round((length - size) * Math.max(0, Math.min(1, at / (all - shown || 1))));
        if (this.upright) {
            t._setBox(t._w, size);
            t._place(t._x - t._originX, place);
        } else {
            t._setBox(size, t._h);
            t._place(place, t._y - t._originY);
        }
    }
}
