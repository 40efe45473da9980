import { VQDataMgrBase, type Row, type Tree, type VQDataBase } from '#game';

/** An index of a table. It iterates in key order: integers ascending, then strings as they were added. */
export type Dic<T> = { [key: string | number]: T | undefined };

/** The values of a dictionary in the order of its keys. */
export function valuesOf<T>(dic: Dic<T> | undefined): T[] {
    return dic ? (Object.values(dic) as T[]) : [];
}

/**
 * Base class of a table, from the class of its row views, for tables with queries of their own. An index is a field,
 * which fills as the rows are read:
 *
 *     private readonly levels = this.rowBy('card_type', 'lev');   // one row: this.levels[card]?.[lev]
 *     private readonly groups = this.rowsBy('group');             // a list of rows, in the order of the file
 */
export function TableOf<V extends VQDataBase>(item: new (row?: Row | null) => V) {
    type Field = keyof V & string;

    return class extends VQDataMgrBase {
        /** The class of the table's row views. */
        readonly item = item;
        private cacheItem2: V | null = null;
        private readonly files: ((row: Row) => void)[] = [];

        override parseItem(row: Row): void {
            super.parseItem(row);
            for (const file of this.files) file(row);
        }

        /** The last row that has the same values in these fields. */
        protected rowBy(a: Field): Dic<Row>;
        protected rowBy(a: Field, b: Field): Dic<Dic<Row>>;
        protected rowBy(a: Field, b: Field, c: Field): Dic<Dic<Dic<Row>>>;
        protected rowBy(...fields: Field[]): Tree {
            return this.fileBy(fields, (level, key, row) => {
                level[key] = row;
            });
        }

        /** All rows that have the same values in these fields. */
        protected rowsBy(a: Field): Dic<Row[]>;
        protected rowsBy(a: Field, b: Field): Dic<Dic<Row[]>>;
        protected rowsBy(a: Field, b: Field, c: Field): Dic<Dic<Dic<Row[]>>>;
        protected rowsBy(...fields: Field[]): Tree {
            return this.fileBy(fields, (level, key, row) => {
                (level[key] ??= []).push(row);
            });
        }

        /** What stands in these fields, each value once and no 0, in the order of the file. */
        protected valuesIn(...fields: Field[]): number[] {
            const values = new Set<number>(),
                list: number[] = [];
            this.files.push(row => {
                const view = this.look(row) as Record<string, any>;
                for (const field of fields) if (view[field] && values.size < values.add(view[field]).size) list.push(view[field]);
            });
            return list;
        }

        /** All rows in the order of the file. */
        protected allRows(): Row[] {
            const rows: Row[] = [];
            this.files.push(row => {
                rows.push(row);
            });
            return rows;
        }

        private fileBy(fields: Field[], put: (level: Tree, key: string | number, row: Row) => void): Tree {
            const tree: Tree = {},
                outer = fields.slice(0, -1),
                last = fields[fields.length - 1];
            this.files.push(row => {
                const view = this.look(row) as Record<string, any>;
                let level = tree;
                for (const field of outer) level = level[view[field]] ??= {};
                put(level, view[last], row);
            });
            return tree;
        }

        /** The row of a key. */
        protected at(key: string | number): V | undefined {
            return this.FrmItem(key, item);
        }

        /** As `at`, for a row at hand. */
        protected view(row: Row | undefined): V | undefined {
            return this.ToItem(row, item);
        }

        /** The views of rows that a query has listed, as `at` gives them; the list is the caller's own. */
        views(rows: readonly Row[] = []): V[] {
            return rows.map(row => this.at(this.keyVal(row))!);
        }

        /** A view that the next look takes away: only for reading a few fields at once, never for a caller. */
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
 * Base class of a table that is queried by its key. Many tables are complete with it:
 *
 *     export class s_voyage_privilege extends KeyTable(s_voyage_privilege_item) {
 *         static get Ins(): s_voyage_privilege { return Ins(s_voyage_privilege); }
 *     }
 */
export function KeyTable<V extends VQDataBase>(item: new (row?: Row | null) => V) {
    return class extends TableOf(item) {
        Query(key: string | number): V | undefined {
            return this.at(key);
        }
    };
}

/** As `KeyTable`, for the tables whose look-up is written with a small letter. */
export function keyTable<V extends VQDataBase>(item: new (row?: Row | null) => V) {
    return class extends TableOf(item) {
        query(key: string | number): V | undefined {
            return this.at(key);
        }
    };
}
