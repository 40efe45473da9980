import { Event } from '../../events/Event';
import { EventDispatcher } from '../../events/EventDispatcher';

export type CollectionChange = 'add' | 'remove' | 'update' | 'replace' | 'refresh' | 'reset';

/** Describes a change of a collection: from `location` on, with the items that came and those that went. */
export class CollectionEvent extends Event {
    static readonly COLLECTION_CHANGE = 'collectionChange';

    constructor(
        readonly kind: CollectionChange,
        readonly location = -1,
        readonly items: readonly any[] = [],
        readonly oldItems: readonly any[] = [],
    ) {
        super(CollectionEvent.COLLECTION_CHANGE);
    }
}

/** Lets lists follow an array. The array is the caller's own, not a copy. */
export class ArrayCollection<T = any> extends EventDispatcher {
    private items: T[];
    /** Rises with each change. */
    version = 0;

    constructor(source: T[] = []) {
        super();
        this.items = source;
    }

    get source(): T[] {
        return this.items;
    }
    /** Takes another array over; the old one stays as it is. */
    set source(v: T[]) {
        const isSame = v === this.items;
        this.items = v ?? [];
        this.tell(isSame ? 'refresh' : 'reset');
    }

    get length(): number {
        return this.items.length;
    }

    getItemAt(index: number): T | undefined {
        return this.items[index];
    }
    getItemIndex(item: T): number {
        return this.items.indexOf(item);
    }

    addItem(item: T): void {
        this.addItemAt(item, this.items.length);
    }

    addItemAt(item: T, index: number): void {
        index = Math.max(0, Math.min(index, this.items.length));
        this.items.splice(index, 0, item);
        this.tell('add', index, [item]);
    }

    removeItemAt(index: number): T | undefined {
        if (!(index >= 0 && index < this.items.length)) return undefined;
        const [item] = this.items.splice(index, 1);
        this.tell('remove', index, [item]);
        return item;
    }

    replaceItemAt(item: T, index: number): T | undefined {
        if (!(index >= 0 && index < this.items.length)) return undefined;
        const old = this.items[index];
        this.items[index] = item;
        this.tell('replace', index, [item], [old]);
        return old;
    }

    /** Leaves the array, which may be a manager's, as it is, and goes on with an empty one. */
    removeAll(): void {
        this.source = [];
    }

    /** Same as setting `source`, also for the array that is there. */
    replaceAll(source: T[]): void {
        this.source = source;
    }

    /** The item's own values have changed. */
    itemUpdated(item: T): void {
        const at = this.getItemIndex(item);
        if (at >= 0) this.tell('update', at, [item]);
    }

    /** The array was sorted or changed directly. */
    refresh(): void {
        this.tell('refresh');
    }

    private tell(kind: CollectionChange, location?: number, items?: unknown[], oldItems?: unknown[]): void {
        this.version++;
        if (this.hasEventListener(CollectionEvent.COLLECTION_CHANGE))
            this.dispatchEvent(new CollectionEvent(kind, location, items, oldItems));
    }
}
