import type { Dic, Row } from '#game';

/** A table whose rows come from the data service when they are first wanted; several may share a key. */
export class AsyncTable {
    private readonly rows: Dic<Row[]> = {};

    Query(key: number): Row | undefined {
        return this.rows[key]?.[0];
    }

    /** All rows of a key. */
    QuerySet(key: number): readonly Row[] | undefined {
        return this.rows[key];
    }

    /** Takes the rows of a reply. What it tells of a key replaces what was known. */
    Insert(rows: readonly Row[]): void {
        for (const row of rows) delete this.rows[row[0]];
        for (const row of rows) (this.rows[row[0]] ??= []).push(row);
    }
}
