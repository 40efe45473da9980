/** A row of a static table: the values of its columns, as the configuration file has them. */
export type Row = any[];

const DEF_DATA: Row = [];

/** A view of one row. It holds no copy of the values, so it can be turned to another row at no cost. */
export class VQDataBase {
    /** What a view without a row shows. */
    static readonly DEF_DATA = DEF_DATA;

    data: Row;
    /** Which column each field reads. */
    declare places: object;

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
