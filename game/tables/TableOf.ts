import { VQDataMgrBase, type Row, type VQDataBase } from '#game';

/** What a table files under keys. Walking it follows the keys: whole numbers rising, then texts as they came. */
export type Dic<T> = { [key: string | number]: T | undefined };

/** The values of a dictionary in the order of its keys. */
export function valuesOf<T>(dic: Dic<T> | undefined): T[] {
    return dic ? Object.values(dic) as T[] : [];
}

/** Base class of a table, from the class of its row views, for tables that are asked in a way of their own. */
export function TableOf<V extends VQDataBase>(item: new (row?: Row | null) => V) {
    return class extends VQDataMgrBase {
        /** The class of the table's row views. */
        readonly item = item;
        private cacheItem2: V | null = null;

        /** The row of a key: a view that may be kept, or with keep off one that is valid until the next such look-up. */
        protected at(key: string | number, keep = true): V | undefined {
            return this.FrmItem(key, item, keep);
        }

        /** As `at`, for a row at hand. */
        protected view(row: Row | undefined, keep = true): V | undefined {
            return this.ToItem(row, item, keep);
        }

        /** The shared view, turned to the row: good for reading a few fields at once. */
        protected look(row: Row): V;
        protected look(row: Row | undefined): V | undefined;
        protected look(row: Row | undefined): V | undefined {
            return this.CacheItem(row, item);
        }

        /** A second shared view, for comparing two rows. */
        GetItem2(row: Row): V {
            return (this.cacheItem2 ??= new item()).Refactor(row);
        }

        /** A view of its own, which the caller keeps. */
        protected fresh(row: Row): V;
        protected fresh(row: Row | undefined): V | undefined;
        protected fresh(row: Row | undefined): V | undefined {
            return row && this.NetItem(row, item);
        }
    };
}

/**
 * Base class of a table that is asked by its key. Many tables are complete with it:
 *
 *     export class s_voyage_privilege extends KeyTable(s_voyage_privilege_item) {
 *         static get Ins(): s_voyage_privilege { return Ins(s_voyage_privilege); }
 *     }
 */
export function KeyTable<V extends VQDataBase>(item: new (row?: Row | null) => V) {
    return class extends TableOf(item) {
        Query(key: string | number, keep = true): V | undefined {
            return this.at(key, keep);
        }
    };
}
