import { Rectangle } from '../../base/geometry';
import { getClass, type Maker } from '../../base/registry';
import { guard, reportOnce } from '../../base/report';
import type { DisplayObject } from '../../display/DisplayObject';
import { Group } from '../Group';
import { Step } from '../Validator';
import type { SkinName } from '../Component';
import { ArrayCollection, CollectionEvent } from './ArrayCollection';
import { ItemRenderer } from './ItemRenderer';

/** A class of rows, or its registered name. */
export type RendererClass = Maker<ItemRenderer> | string;

/** Shows a row for each item of a collection; inside a scroller only for those in sight. */
export class DataGroup extends Group {
    /** A new collection puts the scroll position back to the start. */
    static AUTO_RESET = true;

    _provider: ArrayCollection | null = null;
    _renderer: RendererClass | null = null;
    _rendererFor: ((item: any) => RendererClass | null) | null = null;
    _itemSkin: SkinName = null;
    _wantsVirtual = true;
    /** Rows by the index of their item; virtual layouts leave gaps. */
    _rows: (ItemRenderer | undefined)[] = [];
    /** Rows that went out of sight and wait for another item. */
    private spare: ItemRenderer[] = [];
    private rowsAreOld = false;
    private dataIsNew = false;
    /** The collection has taken another array over. */
    private arrayIsNew = false;
    /** State of the collection that the rows show. */
    private seen = -1;
    private isPlacing = false;
    /** The data changed while the layout placed rows. */
    private changedMeanwhile = false;

    get dataProvider(): ArrayCollection | null {
        return this._provider;
    }
    set dataProvider(v: ArrayCollection | null) {
        if (v === this._provider) return;
        this._provider?.removeEventListener(CollectionEvent.COLLECTION_CHANGE, this._collectionChanged, this);
        this._provider = v ?? null;
        if (this._onStage) v?.addEventListener(CollectionEvent.COLLECTION_CHANGE, this._collectionChanged, this);
        if (DataGroup.AUTO_RESET) this.scrollH = this.scrollV = 0;
        this._layout?.clearVirtualLayoutCache();
        this._providerChanged();
        this.refreshRows();
    }

    get itemRenderer(): RendererClass | null {
        return this._renderer;
    }
    set itemRenderer(v: RendererClass | null) {
        if (v === this._renderer) return;
        this._renderer = v;
        this.renewRows();
    }

    /** Picks the class of each item's row; if it returns none, `itemRenderer` is used. */
    get itemRendererFunction(): ((item: any) => RendererClass | null) | null {
        return this._rendererFor;
    }
    set itemRendererFunction(v: ((item: any) => RendererClass | null) | null) {
        if (v === this._rendererFor) return;
        this._rendererFor = v;
        this.renewRows();
    }

    /** Skin of rows whose class names none. */
    get itemRendererSkinName(): SkinName {
        return this._itemSkin;
    }
    set itemRendererSkinName(v: SkinName) {
        if (v === this._itemSkin) return;
        this._itemSkin = v;
        this.renewRows();
    }

    get useVirtualLayout(): boolean {
        return this._wantsVirtual;
    }
    set useVirtualLayout(v: boolean) {
        this._wantsVirtual = !!v;
        this.renewRows();
    }

    /** Only what scrolls leaves rows out. */
    private get isVirtual(): boolean {
        return this._wantsVirtual && this._clips && !!this._layout;
    }

    /** Number of items, whether they have a row or not. */
    override get numElements(): number {
        return this._provider?.length ?? 0;
    }

    /** The row of an item; none while it is out of sight. */
    override getElementAt(index: number): ItemRenderer | null {
        return this._rows[index] ?? null;
    }

    // What the program may override

    /** Makes a row of a class; nothing when that class makes no rows. */
    createOneRenderer(type: Maker<ItemRenderer>): ItemRenderer | null {
        const row = new type();
        if (!(row instanceof ItemRenderer)) return null;
        if (this._itemSkin && !row._skinName) row.skinName = this._itemSkin;
        return row;
    }

    /** Gives a row its item. */
    updateRenderer(row: ItemRenderer, index: number, data: any): ItemRenderer {
        row._itemIndex = index;
        row._setData(data);
        return row;
    }

    /** Size that stands for rows not seen yet. */
    setTypicalLayoutRect(rect: Rectangle): void {
        this._layout?.setTypicalSize(rect.width, rect.height);
    }

    rendererAdded(_row: ItemRenderer, _index: number, _item: any): void {}
    rendererRemoved(_row: ItemRenderer, _index: number, _item: any): void {}

    /** Another collection is there. */
    _providerChanged(): void {}

    // Following the collection

    _collectionChanged(e: CollectionEvent): void {
        const at = e.location,
            n = e.items.length;
        switch (e.kind) {
            case 'add':
                if (at < this._rows.length) this._rows.splice(at, 0, ...new Array(n));
                for (let i = 0; i < n; i++) this._layout?.elementAdded(at + i);
                break;
            case 'remove':
                for (let i = at + n - 1; i >= at; i--) {
                    if (this._rows[i]) this.freeRow(i);
                    this._layout?.elementRemoved(i);
                }
                this._rows.splice(at, n);
                break;
            case 'update':
            case 'replace':
                if (this._rows[at]) this.fill(this._rows[at], at, e.items[0]);
                break;
            default:
                if (e.kind === 'reset') this.arrayIsNew = true;
                this.dataIsNew = true;
        }
        this.seen = this._provider!.version;
        this._mark(Step.props);
        this._membersChanged();
    }

    /** Every row gets its data again. */
    refreshRows(): void {
        this.dataIsNew = true;
        this._mark(Step.props);
        this._membersChanged();
    }

    /** Rows are made anew. */
    private renewRows(): void {
        this.rowsAreOld = true;
        this.refreshRows();
    }

    override commitProperties(): void {
        super.commitProperties();
        const items = this._provider;
        if (this.rowsAreOld) {
            this.rowsAreOld = false;
            for (let i = this._rows.length - 1; i >= 0; i--) if (this._rows[i]) this.freeRow(i);
            this._rows = [];
            this.spare = [];
        }
        if (this.changedMeanwhile) {
            this.changedMeanwhile = false;
            this._membersChanged();
        }
        if (this._layout) this._layout.useVirtualLayout = this.isVirtual;
        // A list that keeps its place shows the same thing: without the heights of the rows above, those in sight would move.
        if (this.arrayIsNew && !this._scrollH && !this._scrollV) this._layout?.clearVirtualLayoutCache();
        this.arrayIsNew = false;
        const count = this.numElements,
            all = this.dataIsNew || this.seen !== (items?.version ?? -1);
        this.dataIsNew = false;
        this.seen = items?.version ?? -1;
        for (const row of this._children.slice()) {
            if (!(row instanceof ItemRenderer)) continue;
            const at = this._rows.indexOf(row);
            if (at < 0) continue;
            const item = items?.getItemAt(at);
            if (at >= count || row.constructor !== this.classFor(item)) this.freeRow(at);
            else if (all) this.fill(row, at, item);
            else row._itemIndex = at;
        }
        this._rows.length = Math.min(this._rows.length, count);
        if (!this.isVirtual) for (let i = 0; i < count; i++) if (!this._rows[i]) this.makeRow(i);
    }

    // Rows

    private classFor(item: any): Maker<ItemRenderer> {
        const wanted = this._rendererFor?.(item) ?? this._renderer;
        if (typeof wanted !== 'string') return wanted ?? ItemRenderer;
        const found = getClass<ItemRenderer>(wanted) ?? getClass<ItemRenderer>(`vq.game.${wanted}`);
        if (!found) reportOnce(`There is no row class "${wanted}".`);
        return found ?? ItemRenderer;
    }

    private makeRow(index: number): ItemRenderer | null {
        const item = this._provider!.getItemAt(index),
            type = this.classFor(item);
        const at = this.spare.findIndex(r => r.constructor === type);
        const row = at >= 0 ? this.spare.splice(at, 1)[0]! : this.newRow(type);
        if (!row) return null;
        this._rows[index] = row;
        // Rows stand among the children in the order of their items.
        let place = this._children.length;
        while (place > 0 && ((this._children[place - 1] as ItemRenderer)._itemIndex ?? -1) > index) place--;
        row._itemIndex = index;
        this.addChildAt(row, place);
        this.fill(row, index, item);
        guard(() => this.rendererAdded(row, index, item));
        return row;
    }

    // A row that fails is reported and harms no other.

    private newRow(type: Maker<ItemRenderer>): ItemRenderer | null {
        let row: ItemRenderer | null = null;
        guard(() => {
            row = this.createOneRenderer(type);
        });
        return row;
    }

    private fill(row: ItemRenderer, index: number, item: any): void {
        guard(() => this.updateRenderer(row, index, item));
    }

    /** Takes a row off the stage, so that its timers and effects end. */
    private freeRow(index: number): void {
        const row = this._rows[index]!;
        this._rows[index] = undefined;
        this.removeChild(row);
        this.spare.push(row);
        guard(() => this.rendererRemoved(row, index, row._data));
    }

    /** The layout begins to ask for the rows in sight; those outside of what it expects are free to be used again. */
    startVirtualRows(first: number, last: number): void {
        this.isPlacing = true;
        this.freeOutside(first, last);
    }

    getVirtualElementAt(index: number): ItemRenderer | null {
        return this._rows[index] ?? this.makeRow(index);
    }

    endVirtualRows(first: number, last: number): void {
        this.freeOutside(first, last);
        this.isPlacing = false;
    }

    private freeOutside(first: number, last: number): void {
        for (const row of this._children.slice()) {
            const at = (row as ItemRenderer)._itemIndex;
            if (this._rows[at] === row && (at < first || at > last)) this.freeRow(at);
        }
    }

    // Rows that come and go while the layout places them are no reason to lay out again; other data are.
    override _mark(step: number): void {
        if (!this.isPlacing) super._mark(step);
        else if (step === Step.props) {
            this.changedMeanwhile = true;
            super._mark(step);
        }
    }

    override invalidateSize(): void {
        if (!this.isPlacing) super.invalidateSize();
    }

    override _childAdded(child: DisplayObject, index: number): void {
        if (!this.isVirtual) super._childAdded(child, index);
    }

    override _childRemoved(child: DisplayObject, index: number): void {
        if (!this.isVirtual) super._childRemoved(child, index);
    }

    override _measure(): void {
        if (this.isVirtual && this.numElements) this.measureTypical();
        super._measure();
    }

    /** The first row that there is stands for all others. */
    private measureTypical(): void {
        const row = (this._children.find(c => c instanceof ItemRenderer) as ItemRenderer | undefined) ?? this.firstRow();
        if (row) this.setTypicalLayoutRect(new Rectangle(0, 0, row.width, row.height));
    }

    private firstRow(): ItemRenderer | null {
        this.isPlacing = true;
        const row = this.makeRow(0);
        this.isPlacing = false;
        return row;
    }

    override _entered(): void {
        const items = this._provider;
        items?.addEventListener(CollectionEvent.COLLECTION_CHANGE, this._collectionChanged, this);
        if (items && this.seen !== items.version) this.refreshRows();
        super._entered();
    }

    /** A collection may live longer than the list. */
    override _left(): void {
        this._provider?.removeEventListener(CollectionEvent.COLLECTION_CHANGE, this._collectionChanged, this);
        super._left();
    }

    override validateNow(): void {
        if (this._provider && this.seen !== this._provider.version) this.refreshRows();
        super.validateNow();
    }
}
