/*
 * Holds the selection as indices and passes it on to the rows in two steps. Setters and taps store
 * a new array through `choose`, which only marks the properties step; `commitProperties` later
 * compares it with `shown`, the indices whose rows were last told, and updates the rows. When
 * items come or go, both arrays are shifted, so the comparison still holds.
 */
import type { DisplayObject } from '../../display/DisplayObject';
import { Event } from '../../events/Event';
import { TouchEvent } from '../../events/TouchEvent';
import { Step } from '../Validator';
import type { CollectionEvent } from './ArrayCollection';
import { DataGroup } from './DataGroup';
import { ItemRenderer } from './ItemRenderer';

/** A data group whose rows can be selected. "change" and "itemTap" fire on the player's taps, with `{ item, itemIndex, itemRenderer }`. */
export class List extends DataGroup {
    static readonly ITEM_TAP = 'itemTap';

    allowMultipleSelection = false;
    /** Indices of the selected items, the last chosen first. */
    _chosen: number[] = [];
    /**
     * Rows told that they are selected; the next commit needs these indices to take the mark off
     * again.
     */
    private shown: number[] = [];

    get selectedIndex(): number {
        return this._chosen[0] ?? -1;
    }
    set selectedIndex(v: number) {
        this.choose(v >= 0 ? [v] : []);
    }

    get selectedItem(): any {
        return this._provider?.getItemAt(this.selectedIndex) ?? null;
    }
    set selectedItem(v: any) {
        this.selectedIndex = this._provider?.getItemIndex(v) ?? -1;
    }

    get selectedIndices(): number[] {
        return this._chosen.slice();
    }
    set selectedIndices(v: number[]) {
        this.choose(v.slice());
    }

    get selectedItems(): any[] {
        return this._chosen.map(i => this._provider?.getItemAt(i)).filter(i => i !== undefined);
    }
    set selectedItems(v: any[]) {
        this.choose(v.map(i => this._provider?.getItemIndex(i) ?? -1).filter(i => i >= 0));
    }

    isItemSelected(index: number): boolean {
        return this._chosen.includes(index);
    }

    /**
     * Takes over the array itself, so the public setters pass a fresh one. No event fires here:
     * only taps report.
     */
    private choose(indices: number[]): void {
        this._chosen = indices;
        this._mark(Step.props);
    }

    /** Shows on the row of an item whether it is selected. */
    itemSelected(index: number, selected: boolean): void {
        this._rows[index]?._setSelected(selected);
    }

    override updateRenderer(row: ItemRenderer, index: number, data: any): ItemRenderer {
        const isSelected = this.isItemSelected(index);
        // A row may be filled before the commit. Noting it here lets a later commit unselect it if
        // the choice has changed by then.
        if (isSelected && !this.shown.includes(index)) this.shown.push(index);
        row._setSelected(isSelected);
        return super.updateRenderer(row, index, data);
    }

    override commitProperties(): void {
        super.commitProperties();
        const count = this.numElements;
        // Indices past the end go only now, so a selection may be set before its items arrive.
        if (this._chosen.some(i => i >= count)) this._chosen = this._chosen.filter(i => i < count);
        const before = this.shown,
            now = (this.shown = this._chosen.slice());
        for (const i of before) if (!now.includes(i)) this.itemSelected(i, false);
        for (const i of now) this.itemSelected(i, true);
    }

    override _providerChanged(): void {
        super._providerChanged();
        // `shown` keeps its indices, so the next commit can still clear rows that were marked.
        this._chosen = [];
    }

    /** The selection stays with its items. */
    override _collectionChanged(e: CollectionEvent): void {
        const n = e.items.length,
            at = e.location;
        // With [2, 0], one item added at 1 gives [3, 0]; one removed at 0 gives [1], as the
        // removed item loses its selection.
        const move = (list: number[]) =>
            e.kind === 'add'
                ? list.map(i => (i >= at ? i + n : i))
                : e.kind === 'remove'
                  ? list.filter(i => i < at || i >= at + n).map(i => (i >= at ? i - n : i))
                  : list;
        this._chosen = move(this._chosen);
        this.shown = move(this.shown);
        super._collectionChanged(e);
    }

    override _notify(event: Event, capture: boolean): void {
        if (!capture && event.type === TouchEvent.TAP) this.tapped(event.target as DisplayObject | null);
        super._notify(event, capture);
    }

    private tapped(target: DisplayObject | null): void {
        // Climbs from the touched part to the direct child; a tap on the list itself ends at null.
        while (target && target._parent !== this) target = target._parent;
        if (!(target instanceof ItemRenderer)) return;
        const itemIndex = target._itemIndex,
            data = { item: target._data, itemIndex, itemRenderer: target };
        const before = this._chosen,
            is = before.includes(itemIndex);
        if (this.allowMultipleSelection) this.choose(is ? before.filter(i => i !== itemIndex) : [itemIndex, ...before]);
        else if (!is) this.choose([itemIndex]);
        this.dispatchEventWith(List.ITEM_TAP, false, data);
        // `choose` puts in another array, so identity tells a change, also one made by an
        // "itemTap" listener.
        if (before !== this._chosen) this.dispatchEventWith(Event.CHANGE, false, data);
    }
}
