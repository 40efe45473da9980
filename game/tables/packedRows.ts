/** The values of a column, or for whole numbers what each adds to the one before. */
export type PackedColumn = any[] | { steps: number[] };

/** A long table as the build puts it into an archive. */
export interface PackedRows {
    $columns: PackedColumn[];
}

/** Turns the packed tables of a file back into rows. */
export function unpackTables(file: Record<string, any>): void {
    for (const [name, table] of Object.entries(file)) {
        const columns = (table as Partial<PackedRows> | null)?.$columns?.map(valuesIn);
        if (columns) file[name] = columns[0].map((_, row) => rowOf(columns, row));
    }
}

/** A list that begins with numbers alone takes 8 bytes for each as soon as one is large, as many ids are; any other takes 4. */
function rowOf(columns: any[][], row: number): any[] {
    const cells = columns.map((): unknown => null);
    for (let i = 0; i < cells.length; i++) cells[i] = columns[i][row];
    return cells;
}

function valuesIn(column: PackedColumn): any[] {
    let value = 0;
    return Array.isArray(column) ? column : column.steps.map(step => (value += step));
}
