/** A row of a static table: the values of its columns, as the configuration file has them. */
export type Row = any[];

const DEF_DATA: Row = [];

/** A view of one row. It holds no copy of the values, so it can be turned to another row at no cost. */
export class VQDataBase {
    /** What a view without a row shows. */
    static readonly DEF_DATA = DEF_DATA;

    data: Row;

    constructor(row?: Row | null) {
        this.data = row ?? DEF_DATA;
    }

    set Data(row: Row | null | undefined) {
        this.data = row ?? DEF_DATA;
    }

    getDataStr(): string {
        return JSON.stringify(this.data);
    }

    Refactor(row: Row | null | undefined): this {
        this.data = row ?? DEF_DATA;
        return this;
    }

    RefactorD(view: VQDataBase | null | undefined): this {
        return this.Refactor(view?.data);
    }

    valOf(col: number): any {
        return this.data[col];
    }

    getRawData(): Row {
        return this.data;
    }
}

/** How a named field reads its row. */
export interface Column<T> {
    readonly get: (this: VQDataBase) => T;
}

/** The value of a column: a number unless said otherwise. Where the row holds nothing, the default. */
export function _SD<T = number>(col: number, def?: T): Column<T> {
    return {
        get: def === undefined
            ? function () { return this.data[col]; }
            : function () { return this.data[col] ?? def; },
    };
}

/** True when the column holds the value. */
export function _SD_IS(col: number, value: unknown): Column<boolean> {
    return { get() { return this.data[col] === value; } };
}

type Fields<C> = { readonly [K in keyof C]: C[K] extends Column<infer T> ? T : never };

/**
 * Base class of a row view with named columns; what is computed from them stands in the class itself:
 *
 *     export class s_team_item extends RowOf({ id: _SD(0), name: _SD<string>(1), posNum: _SD(2, 1) }) {
 *         get isFirst(): boolean { return this.id === 1; }
 *     }
 */
export function RowOf<C extends Record<string, Column<any>>>(columns: C): new (row?: Row | null) => VQDataBase & Fields<C> {
    class RowView extends VQDataBase {}
    for (const [name, column] of Object.entries(columns)) {
        Object.defineProperty(RowView.prototype, name, { get: column.get, enumerable: true, configurable: true });
    }
    return RowView as unknown as new (row?: Row | null) => VQDataBase & Fields<C>;
}
