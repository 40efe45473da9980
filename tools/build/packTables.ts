import type { PackedColumn, PackedRows } from '../../game/tables/packedRows';

/** Shorter tables gain nothing. */
const MIN_ROWS = 50;

/** The files of an archive, with their long tables by column: a column that repeats or grows evenly deflates to almost nothing. */
export function packTables(files: Record<string, unknown>): Record<string, unknown> {
    const pack = (file: object) => Object.fromEntries(Object.entries(file).map(([name, rows]) => [name, byColumn(rows) ?? rows]));
    return Object.fromEntries(Object.entries(files).map(([name, file]) => [name, pack(file as object)]));
}

function byColumn(rows: unknown): PackedRows | null {
    if (!Array.isArray(rows) || rows.length < MIN_ROWS) return null;
    if (!rows.every(row => Array.isArray(row) && row.length && row.length === rows[0].length)) return null;
    return { $columns: (rows[0] as unknown[]).map((_, i) => packColumn(rows.map(row => row[i]))) };
}

function packColumn(values: any[]): PackedColumn {
    if (!values.every(value => Number.isSafeInteger(value * 2) && Number.isInteger(value))) return values;
    const steps = values.map((value, i) => value - (values[i - 1] ?? 0));
    return new Set(steps).size < new Set(values).size ? { steps } : values;
}
