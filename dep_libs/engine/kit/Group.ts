import { Rectangle } from '../base/geometry';
import type { DisplayObject } from '../display/DisplayObject';
import type { Listener } from '../events/EventDispatcher';
import type { LayoutBase } from './layouts/LayoutBase';
import type { Scroller } from './Scroller';
import { UIContainer } from './UIContainer';
import { Step } from './Validator';

/** A scroller's content reaches farther or less far than before. */
export const CONTENT_RESIZED = 'contentResized';

/** Holds kit objects, laid out by its `layout`; inside a scroller it is what moves. */
export class Group extends UIContainer {
    _touchSet = false;
    _scrollH = 0;
    _scrollV = 0;
    _clips = false;
    _reachW = 0;
    _reachH = 0;
    _scroller: Scroller | null = null;

    get layout(): LayoutBase | null {
        return this._layout;
    }
    set layout(v: LayoutBase | null) {
        if (v === this._layout) return;
        if (this._layout) this._layout.target = null;
        this._layout = v ?? null;
        if (v) v.target = this;
        this._membersChanged();
    }

    get numElements(): number {
        return this._children.length;
    }

    getElementAt(index: number): DisplayObject | null {
        return this._children[index] ?? null;
    }

    /** Off until it is set, or until someone listens for touches on the group itself. */
    override get touchEnabled(): boolean {
        return this._touchEnabled;
    }
    override set touchEnabled(v: boolean) {
        this._touchSet = true;
        this._touchEnabled = !!v;
    }

    override addEventListener(type: string, listener: Listener, context?: unknown, useCapture = false, priority = 0): void {
        super.addEventListener(type, listener, context, useCapture, priority);
        if (!this._touchSet && !useCapture && type.startsWith('touch')) this._touchEnabled = true;
    }

    /** How far the content reaches. */
    get contentWidth(): number {
        return this._reachW;
    }
    get contentHeight(): number {
        return this._reachH;
    }

    override setContentSize(width: number, height: number): void {
        width = Math.ceil(width);
        height = Math.ceil(height);
        if (width === this._reachW && height === this._reachH) return;
        this._reachW = width;
        this._reachH = height;
        this._scroller?.dispatchEventWith(CONTENT_RESIZED);
    }

    /** Shows only what lies inside the group's size; needed to scroll. */
    get scrollEnabled(): boolean {
        return this._clips;
    }
    set scrollEnabled(v: boolean) {
        v = !!v;
        if (v === this._clips) return;
        this._clips = v;
        this._mark(Step.layout);
        this.updateScrollRect();
    }

    get scrollH(): number {
        return this._scrollH;
    }
    set scrollH(v: number) {
        if (v === this._scrollH || isNaN(v)) return;
        this._scrollH = v;
        this._scrolled();
    }

    get scrollV(): number {
        return this._scrollV;
    }
    set scrollV(v: number) {
        if (v === this._scrollV || isNaN(v)) return;
        this._scrollV = v;
        this._scrolled();
    }

    _scrolled(): void {
        // The layout brings back what stands beyond the ends.
        if (this._clips && this.isBeyond && !this._scroller?.isMoving) this._mark(Step.layout);
        if (this.updateScrollRect()) this._layout?.scrollPositionChanged();
        this._scroller?._scrolled();
    }

    /** Applies the scroll position at once; true when that changed what is shown. */
    updateScrollRect(): boolean {
        const old = this._scrollRect;
        if (!this._clips) {
            if (old) this.scrollRect = null;
            return !!old;
        }
        if (old && old.x === this._scrollH && old.y === this._scrollV && old.width === this._w && old.height === this._h) return false;
        this.scrollRect = (old ?? new Rectangle()).setTo(this._scrollH, this._scrollV, this._w, this._h);
        return true;
    }

    override _arrange(width: number, height: number): void {
        // The layout looks at what is in sight to find the rows that it needs.
        this.updateScrollRect();
        super._arrange(width, height);
        if (this._clips && !this._scroller?.isMoving) this._clampScroll();
    }

    private get isBeyond(): boolean {
        return (
            this._scrollH < 0 ||
            this._scrollV < 0 ||
            this._scrollH > Math.max(0, this._reachW - this._w) ||
            this._scrollV > Math.max(0, this._reachH - this._h)
        );
    }

    /** Shorter content must not leave an empty view. While the scroller moves it, the content may stand beyond its ends. */
    _clampScroll(): void {
        this.scrollH = Math.max(0, Math.min(this._scrollH, this._reachW - this._w));
        this.scrollV = Math.max(0, Math.min(this._scrollV, this._reachH - this._h));
    }

    override _childMoved(): void {
        super._childMoved();
        if (this._clips && !this._layout) this._mark(Step.layout);
    }
}
