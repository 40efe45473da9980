import { Rectangle } from '../base/geometry';
import type { DisplayObject } from '../display/DisplayObject';
import type { UIContainer } from './UIContainer';
import { commitOne, layoutOne, measureOne, Step, validator } from './Validator';

type Base<T> = abstract new (...args: any[]) => T;

/** Any object of the kit. */
export type UIElement = InstanceType<ReturnType<typeof uiElement<Base<DisplayObject>>>>;

export function isElement(object: DisplayObject | null | undefined): object is UIElement {
    return !!object && (object as UIElement)._isElement === true;
}

const own = new Rectangle();

/**
 * Makes a display class a member of layouts. Its size comes from the layout around it, else from what was set, else from
 * its content; and what was changed is brought up to date together, before the frame is drawn.
 */
export function uiElement<B extends Base<DisplayObject>>(Type: B) {
    abstract class Element extends Type {
        declare _isElement: true;

        _dirty = Step.props | Step.size | Step.layout;
        /** "creationComplete" was sent. */
        _created = false;

        _atLeft = NaN;
        _atRight = NaN;
        _atTop = NaN;
        _atBottom = NaN;
        _centerX = NaN;
        _centerY = NaN;
        _percentW = NaN;
        _percentH = NaN;
        _minW = 0;
        _maxW = Infinity;
        _minH = 0;
        _maxH = Infinity;
        _inLayout = true;

        /** Size that the content asks for. */
        _contentW = 0;
        _contentH = 0;
        /** Size that the layout around it gives; NaN where it leaves that to the object. */
        _boxW = NaN;
        _boxH = NaN;
        /** The size that is in force. */
        _w = 0;
        _h = 0;

        override get x(): number {
            return this._x;
        }
        override set x(v: number) {
            if (v === this._x) return;
            this._x = v;
            this._node.x = v;
            if (isNaN(this._atLeft) && isNaN(this._atRight) && isNaN(this._centerX)) this._layoutParent()?._childMoved();
        }

        override get y(): number {
            return this._y;
        }
        override set y(v: number) {
            if (v === this._y) return;
            this._y = v;
            this._node.y = v;
            if (isNaN(this._atTop) && isNaN(this._atBottom) && isNaN(this._centerY)) this._layoutParent()?._childMoved();
        }

        override get width(): number {
            if (this._dirty & Step.size && isNaN(this._boxW) && isNaN(this._width)) this._measureDeep();
            return this._w;
        }
        override set width(v: number) {
            v = toNumber(v);
            if (same(v, this._width)) return;
            this._width = v;
            this._boxW = NaN;
            this._resized();
        }

        override get height(): number {
            if (this._dirty & Step.size && isNaN(this._boxH) && isNaN(this._height)) this._measureDeep();
            return this._h;
        }
        override set height(v: number) {
            v = toNumber(v);
            if (same(v, this._height)) return;
            this._height = v;
            this._boxH = NaN;
            this._resized();
        }

        override get anchorOffsetX(): number {
            return this._anchorX;
        }
        override set anchorOffsetX(v: number) {
            this._anchorX = v;
            this._applyPivot();
            this._boxChanged();
        }

        override get anchorOffsetY(): number {
            return this._anchorY;
        }
        override set anchorOffsetY(v: number) {
            this._anchorY = v;
            this._applyPivot();
            this._boxChanged();
        }

        override get scaleX(): number {
            return this._scaleX;
        }
        override set scaleX(v: number) {
            if (v < 0 !== this._scaleX < 0) this._boxChanged();
            this._scaleX = v;
            this._applyScale();
        }

        override get scaleY(): number {
            return this._scaleY;
        }
        override set scaleY(v: number) {
            if (v < 0 !== this._scaleY < 0) this._boxChanged();
            this._scaleY = v;
            this._applyScale();
        }

        /** Distances from the edges of the container; NaN for none. Two opposite ones stretch the object. */
        get left(): number {
            return this._atLeft;
        }
        set left(v: number) {
            this._atLeft = toNumber(v);
            this._boxChanged();
        }
        get right(): number {
            return this._atRight;
        }
        set right(v: number) {
            this._atRight = toNumber(v);
            this._boxChanged();
        }
        get top(): number {
            return this._atTop;
        }
        set top(v: number) {
            this._atTop = toNumber(v);
            this._boxChanged();
        }
        get bottom(): number {
            return this._atBottom;
        }
        set bottom(v: number) {
            this._atBottom = toNumber(v);
            this._boxChanged();
        }

        /** Distances from the container's centre. */
        get horizontalCenter(): number {
            return this._centerX;
        }
        set horizontalCenter(v: number) {
            this._centerX = toNumber(v);
            this._boxChanged();
        }
        get verticalCenter(): number {
            return this._centerY;
        }
        set verticalCenter(v: number) {
            this._centerY = toNumber(v);
            this._boxChanged();
        }

        /** Shares of the container's size, 100 for all of it. */
        get percentWidth(): number {
            return this._percentW;
        }
        set percentWidth(v: number) {
            this._percentW = toNumber(v);
            this._boxChanged();
        }
        get percentHeight(): number {
            return this._percentH;
        }
        set percentHeight(v: number) {
            this._percentH = toNumber(v);
            this._boxChanged();
        }

        get minWidth(): number {
            return this._minW;
        }
        set minWidth(v: number) {
            this._minW = v || 0;
            this._resized();
        }
        get maxWidth(): number {
            return this._maxW;
        }
        set maxWidth(v: number) {
            this._maxW = v >= 0 ? v : Infinity;
            this._resized();
        }
        get minHeight(): number {
            return this._minH;
        }
        set minHeight(v: number) {
            this._minH = v || 0;
            this._resized();
        }
        get maxHeight(): number {
            return this._maxH;
        }
        set maxHeight(v: number) {
            this._maxH = v >= 0 ? v : Infinity;
            this._resized();
        }

        /** Off: the layout gives the object neither a place nor room. */
        get includeInLayout(): boolean {
            return this._inLayout;
        }
        set includeInLayout(v: boolean) {
            v = !!v;
            if (v === this._inLayout) return;
            this._inLayout = true;
            this._boxChanged();
            this._inLayout = v;
            this._mark(Step.layout);
        }

        invalidateProperties(): void {
            this._mark(Step.props);
        }

        /** The content changed its size; whatever takes its own size from it is measured again too. */
        invalidateSize(): void {
            if (this._dirty & Step.size) return;
            this._mark(Step.size);
            if (isNaN(this._width) || isNaN(this._height)) this._layoutParent()?.invalidateSize();
        }

        invalidateDisplayList(): void {
            this._mark(Step.layout);
        }

        /** Brings this object and all inside it up to date at once, on the stage or not. */
        validateNow(): void {
            for (let round = 0; round < 10 && isDue(this); round++) {
                eachElement(this, commitOne, true);
                eachElement(this, measureOne, false);
                eachElement(this, layoutOne, true);
            }
        }

        /** Step 1, parents first: what setters have noted takes effect. Overrides call the base. */
        commitProperties(): void {}

        /** Step 2, children first: finds `_contentW` and `_contentH`. */
        _measure(): void {}

        /** Step 3, parents first: places or draws the content for the size that holds. */
        _arrange(_width: number, _height: number): void {}

        _mark(step: number): void {
            if (this._dirty & step) return;
            this._dirty |= step;
            if (this._stage) validator.add(this, step);
        }

        _commitNow(): void {
            if (!(this._dirty & Step.props)) return;
            this._dirty &= ~Step.props;
            this.commitProperties();
        }

        _measureNow(): void {
            if (!(this._dirty & Step.size)) return;
            this._dirty &= ~Step.size;
            if (!isNaN(this._width) && !isNaN(this._height)) return;
            const w = this._contentW,
                h = this._contentH;
            this._measure();
            if (w === this._contentW && h === this._contentH) return;
            this._fit();
            this._layoutParent()?._mark(Step.layout);
        }

        _layoutNow(): void {
            if (!(this._dirty & Step.layout)) return;
            if (!this._layoutParent()) this._setBox(NaN, NaN);
            this._dirty &= ~Step.layout;
            this._arrange(this._w, this._h);
            if (this._stage && this._hasNews()) validator.addReady(this);
        }

        /** Measures now what a reader of the size needs, without a layout. */
        _measureDeep(): void {
            eachElement(this, commitOne, true);
            eachElement(this, measureOne, false);
        }

        _hasNews(): boolean {
            return !this._created;
        }

        _tellReady(): void {
            if (this._created || !this._stage) return;
            this._created = true;
            this.dispatchEventWith('creationComplete');
        }

        /** Size without a layout around. */
        get _ownW(): number {
            return clamp(isNaN(this._width) ? this._contentW : this._width, this._minW, this._maxW);
        }
        get _ownH(): number {
            return clamp(isNaN(this._height) ? this._contentH : this._height, this._minH, this._maxH);
        }

        /** The layout around gives a size; NaN leaves that side to the object. */
        _setBox(w: number, h: number): void {
            if (same(w, this._boxW) && same(h, this._boxH)) return;
            this._boxW = w;
            this._boxH = h;
            this._fit();
        }

        /** From the upper left corner of its box to its position. A mirrored object fills the same box. */
        get _originX(): number {
            return this._scaleX < 0 ? this._w - this._anchorX : this._anchorX;
        }
        get _originY(): number {
            return this._scaleY < 0 ? this._h - this._anchorY : this._anchorY;
        }

        /** The layout around gives a place to the upper left corner. */
        _place(x: number, y: number): void {
            x += this._originX;
            y += this._originY;
            if (x !== this._x) this._node.x = this._x = x;
            if (y !== this._y) this._node.y = this._y = y;
        }

        _fit(): void {
            const w = isNaN(this._boxW) ? this._ownW : clamp(this._boxW, this._minW, this._maxW);
            const h = isNaN(this._boxH) ? this._ownH : clamp(this._boxH, this._minH, this._maxH);
            if (w === this._w && h === this._h) return;
            this._w = w;
            this._h = h;
            this._mark(Step.layout);
        }

        /** The size asked for changed. */
        _resized(): void {
            this._mark(Step.size);
            this._fit();
            this._boxChanged();
        }

        /** The layout around has to look at this object again. */
        _boxChanged(): void {
            const p = this._layoutParent();
            if (!p) return;
            p.invalidateSize();
            p._mark(Step.layout);
        }

        _layoutParent(): UIContainer | null {
            const p = this._parent;
            return this._inLayout && p && (p as UIContainer)._laysOut === true ? (p as UIContainer) : null;
        }

        override _entered(): void {
            if (this._hasNews()) this._dirty |= Step.layout;
            if (this._dirty) validator.add(this, this._dirty);
            super._entered();
        }

        /** A kit object is touched on its whole rectangle, whatever it draws. */
        override hitTestPoint(stageX: number, stageY: number): boolean {
            const p = this.globalToLocal(stageX, stageY),
                s = this._scrollRect;
            return own.setTo(s ? s.x : 0, s ? s.y : 0, this.width, this.height).containsPoint(p);
        }

        override _contentBounds(out: Rectangle): Rectangle {
            return out.setTo(0, 0, this.width, this.height);
        }
    }
    Element.prototype._isElement = true;
    return Element;
}

function isDue(root: DisplayObject): boolean {
    let due = false;
    eachElement(
        root,
        e => {
            due ||= e._dirty !== 0;
        },
        true,
    );
    return due;
}

/** Walks the kit objects of a subtree, whatever stands between them. */
function eachElement(root: DisplayObject, run: (e: UIElement) => void, parentFirst: boolean): void {
    if (parentFirst && isElement(root)) run(root);
    const inner = (root as { _children?: DisplayObject[] })._children;
    if (inner) for (let i = 0; i < inner.length; i++) eachElement(inner[i]!, run, parentFirst);
    if (!parentFirst && isElement(root)) run(root);
}

const clamp = (v: number, min: number, max: number) => (v > max ? Math.max(max, min) : v < min ? min : v);
const same = (a: number, b: number) => a === b || (a !== a && b !== b);
/** Missing values stand for "none". */
const toNumber = (v: number) => (v === null || v === undefined || (v as unknown) === '' ? NaN : +v);
