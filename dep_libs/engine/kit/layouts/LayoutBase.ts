import type { Rectangle } from '../../base/geometry';
import type { Group } from '../Group';
import { Step } from '../Validator';
import { arrangeFreely, measureFreely } from './freely';

/** Measures a group and places what is in it. A layout belongs to one group; own ones override `updateDisplayList`. */
export class LayoutBase {
    _target: Group | null = null;
    _virtual = false;

    get target(): Group | null {
        return this._target;
    }
    set target(v: Group | null) {
        if (v === this._target) return;
        this._target = v;
        this.clearVirtualLayoutCache();
    }

    /** Whether rows out of sight may be left out; the data group sets it. */
    get useVirtualLayout(): boolean {
        return this._virtual;
    }
    set useVirtualLayout(v: boolean) {
        if (v === this._virtual) return;
        this._virtual = v;
        this.clearVirtualLayoutCache();
        this.changed();
    }

    measure(): void {
        if (this._target) measureFreely(this._target);
    }

    updateDisplayList(width: number, height: number): void {
        if (this._target) arrangeFreely(this._target, width, height);
    }

    elementAdded(_index: number): void {}
    elementRemoved(_index: number): void {}
    /** The group was scrolled. */
    scrollPositionChanged(): void {}
    clearVirtualLayoutCache(): void {}
    /** Size of a row that does not exist yet. */
    setTypicalSize(_width: number, _height: number): void {}

    /** Whether the height that the content asks for depends on the width that it gets. */
    get heightFollowsWidth(): boolean {
        return false;
    }

    /** Length of the content along which the layout runs; 0 when it doesn't know. */
    get totalElementSize(): number {
        return 0;
    }

    /** The group is measured and laid out again. */
    changed(): void {
        const t = this._target;
        if (!t) return;
        t.invalidateSize();
        t._mark(Step.layout);
    }

    /** What is in sight, in the group's coordinates. */
    protected view(): Rectangle | null {
        return this._target?.scrollRect ?? null;
    }
}
