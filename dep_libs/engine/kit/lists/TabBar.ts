import type { ViewStack } from '../ViewStack';
import { ArrayCollection } from './ArrayCollection';
import { List } from './List';

/** A list whose selected row picks what a view stack shows; without rows of its own it has one for each view, named after it. */
export class TabBar extends List {
    _stack: ViewStack | null = null;

    get viewStack(): ViewStack | null {
        return this._stack;
    }
    set viewStack(v: ViewStack | null) {
        this._stack = v ?? null;
        if (!v) return;
        this.dataProvider ??= new ArrayCollection(v._children.map(c => c._name));
        this.selectedIndex = v._index;
    }

    override commitProperties(): void {
        super.commitProperties();
        if (this._stack) this._stack.selectedIndex = this.selectedIndex;
    }
}
