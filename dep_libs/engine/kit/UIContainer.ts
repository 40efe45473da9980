import type { DisplayObject } from '../display/DisplayObject';
import { DisplayObjectContainer } from '../display/DisplayObjectContainer';
import { arrangeFreely, measureFreely } from './layouts/freely';
import type { LayoutBase } from './layouts/LayoutBase';
import { isElement, uiElement, type UIElement } from './UIElement';
import { Step } from './Validator';

/** Lays out the kit objects inside it. Other display objects, such as effects, are left where they are. */
export class UIContainer extends uiElement(DisplayObjectContainer) {
    declare _laysOut: true;
    /** Without one, each child goes where its own constraints say. */
    _layout: LayoutBase | null = null;
    private isFilled = false;

    /** Hook: runs once, when the object is first on the stage. */
    createChildren(): void {}

    override _entered(): void {
        if (!this.isFilled) {
            this.isFilled = true;
            this.createChildren();
        }
        super._entered();
    }

    /** Adds the children that a skin gives it, above those of a skin of its own. */
    set elementsContent(list: DisplayObject[]) {
        for (const c of list) this.addChild(c);
    }

    /** The kit objects that take part in the layout, in their order. */
    _members(): UIElement[] {
        const all: UIElement[] = [];
        for (const c of this._children) if (isElement(c) && c._inLayout) all.push(c);
        return all;
    }

    override _measure(): void {
        if (this._layout) this._layout.measure();
        else measureFreely(this);
    }

    override _arrange(width: number, height: number): void {
        if (this._layout) this._layout.updateDisplayList(width, height);
        else arrangeFreely(this, width, height);
    }

    override _setBox(w: number, h: number): void {
        const before = this._w;
        super._setBox(w, h);
        if (before !== this._w && this._layout?.heightFollowsWidth) this.invalidateSize();
    }

    /** Layouts report here what they have measured. */
    setMeasuredSize(width: number, height: number): void {
        this._contentW = Math.ceil(width);
        this._contentH = Math.ceil(height);
    }

    /** Layouts report here how far the placed content reaches. */
    setContentSize(_width: number, _height: number): void {}

    override _childAdded(child: DisplayObject, index: number): void {
        if (isElement(child)) this._membersChanged();
        this._layout?.elementAdded(index);
    }

    override _childRemoved(child: DisplayObject, index: number): void {
        if (isElement(child)) this._membersChanged();
        this._layout?.elementRemoved(index);
    }

    override _orderChanged(): void {
        if (this._layout) this._mark(Step.layout);
    }

    _membersChanged(): void {
        this.invalidateSize();
        this._mark(Step.layout);
    }

    /** A child without constraints was moved: content that is placed freely may reach elsewhere now. */
    _childMoved(): void {
        if (!this._layout) this.invalidateSize();
    }
}
UIContainer.prototype._laysOut = true;
