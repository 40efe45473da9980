/*
 * Each new index and each child added or removed runs the same pass over the children: the one at
 * the index becomes visible and, if a kit object, joins the layout; the others leave both.
 */
import type { DisplayObject } from '../display/DisplayObject';
import { Event } from '../events/Event';
import { Group } from './Group';
import { isElement } from './UIElement';

/** Shows one of its children at a time. */
export class ViewStack extends Group {
    _index = 0;

    get selectedIndex(): number {
        return this._index;
    }
    set selectedIndex(v: number) {
        if (v === this._index) return;
        this._index = v;
        this.showOne();
        this.dispatchEventWith(Event.CHANGE);
    }

    private showOne(): void {
        this._children.forEach((c, i) => {
            c.visible = i === this._index;
            if (isElement(c)) c.includeInLayout = i === this._index;
        });
    }

    override _childAdded(child: DisplayObject, index: number): void {
        super._childAdded(child, index);
        // The index stays while children shift: at index 1, inserting before A and B shows A.
        this.showOne();
    }

    override _childRemoved(child: DisplayObject, index: number): void {
        super._childRemoved(child, index);
        this.showOne();
    }
}
