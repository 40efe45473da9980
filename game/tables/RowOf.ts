import { reportOnce, classNameOf } from '#engine';
import { VQDataBase, type Row } from '#game';

type Cell = number | string | boolean | readonly unknown[];
type Columns = Record<string, Cell | Column>;
type View<V extends VQDataBase = VQDataBase> = new (row?: Row | null) => V;
/** Only a type: what a row that names its columns may hold. */
export interface HasColumns<F> {
    readonly columns?: F;
}
type Plain<T> = T extends number ? number : T extends string ? string : T extends boolean ? boolean : T;
type Fields<C> = { readonly [K in keyof C]: C[K] extends Column<infer T> ? T : Plain<C[K]> };
type Places<C> = { readonly places: { readonly [K in keyof C]: number } };

/** A field that says itself which column it reads. */
export interface Column<T = unknown> {
    readonly col: number;
    readonly none: T;
    /** Rows may end before this column. */
    readonly optional: boolean;
    readonly yes?: unknown;
}

/** A field of another column than the next one. With a default, rows may leave the column out. */
export function _SD(col: number): Column<number>;
export function _SD<T extends Cell>(col: number, none: T): Column<Plain<T>>;
export function _SD(col: number, none?: Cell): Column {
    return { col, none: none ?? 0, optional: none !== undefined };
}

/** True exactly when the column holds the value. */
export function _SD_IS(col: number, yes: unknown): Column<boolean> {
    return { col, none: false, optional: true, yes };
}

type UpTo<N extends number, Counted extends 1[] = []> = Counted['length'] extends N
    ? never
    : [...Counted, 1]['length'] | UpTo<N, [...Counted, 1]>;
type AttrColumns<N extends number> = Record<`attr_type${UpTo<N>}` | `attr_val${UpTo<N>}`, number>;

/** So many attributes, each before its value: `attr_type1`, `attr_val1`, `attr_type2` ... */
export function attrColumns<N extends number>(count: N): AttrColumns<N> {
    const pairs = Array.from({ length: count }, (_, i) => [
        [`attr_type${i + 1}`, 0],
        [`attr_val${i + 1}`, 0],
    ]);
    return Object.fromEntries(pairs.flat()) as AttrColumns<N>;
}

/**
 * The cells of a row from a column on: so many of them, or all that follow. With a step only every second or third one,
 * where columns of several kinds take turns: `cellsFrom(this, 'upGift0', 6, 3)`.
 */
export function cellsFrom<V extends VQDataBase, C extends keyof V & keyof V['places']>(
    view: V,
    first: C,
    count = Infinity,
    step = 1,
): V[C][] {
    const { data, places } = view as VQDataBase & { places: Record<C, number> },
        cells: V[C][] = [];
    for (let col: number = places[first]; col < data.length && cells.length < count; col += step) cells.push(data[col]);
    return cells;
}

/**
 * Base class of a table's row view: its columns, in their order in the file. Derived values are getters of the class:
 *
 *     export class s_map_induck_item extends RowOf({ id: 0, copy_name: '', beg_id: 0, open: false, list: [] as number[] }) {
 *         get isFirst(): boolean { return this.id === 1; }
 *     }
 *
 * The value beside a field gives its type, and is what the field returns where the row holds nothing or something else; that
 * is reported once. A yes/no field is true for anything but 0 and the empty text.
 */
export function RowOf<C extends Columns>(columns: C): View<VQDataBase & Fields<C> & Places<C>> & HasColumns<Fields<C>>;
export function RowOf<V extends VQDataBase, B, C extends Columns>(
    base: View<V> & HasColumns<B>,
    columns: C,
): View<V & Fields<C> & Places<C>> & HasColumns<B & Fields<C>>;
export function RowOf(first: View | Columns, second?: Columns): View {
    const [base, columns] = second ? [first as View, second] : [VQDataBase, first as Columns];
    class RowView extends base {}
    const places: Record<string, number> = { ...base.prototype.places };
    RowView.prototype.places = places;
    let next = 0;
    for (const [name, it] of Object.entries(columns)) {
        const column = isColumn(it) ? it : { col: next, none: it, optional: false };
        places[name] = column.col;
        next = column.col + 1;
        Object.defineProperty(RowView.prototype, name, { get: reader(name, column), enumerable: true, configurable: true });
    }
    return RowView;
}

function isColumn(it: Cell | Column): it is Column {
    return typeof it === 'object' && !Array.isArray(it);
}

function reader(name: string, column: Column): (this: VQDataBase) => unknown {
    const { col, none, yes } = column,
        type = typeof none;
    if (yes !== undefined)
        return function () {
            return this.data[col] === yes;
        };
    if (type === 'boolean')
        return function () {
            return !!this.data[col];
        };
    if (type === 'object')
        return function () {
            return Array.isArray(this.data[col]) ? this.data[col] : mend(this, name, column);
        };
    return function () {
        const value = this.data[col];
        return typeof value === type ? value : mend(this, name, column);
    };
}

/** What a field returns for a cell that is empty or holds another type. */
function mend(view: VQDataBase, name: string, { col, none, optional }: Column): unknown {
    const value = view.data[col];
    // an empty cell may be written as any of these
    if (value === null || value === '' || value === 0 || view.data === VQDataBase.DEF_DATA || (value === undefined && optional))
        return none;
    if (typeof none === 'string' && typeof value === 'number') return String(value);
    if (typeof none === 'number' && typeof value === 'string' && Number.isFinite(Number(value))) return Number(value);
    const table = classNameOf(view).replace(/^.*\.|_item$/g, '');
    reportOnce(`${table}: row ${view.data[0]} holds ${value === undefined ? 'nothing' : JSON.stringify(value)} in column ${col} (${name})`);
    return none;
}
