import featureRows from '../../resource/tables/index';
import { listFiles } from './files';
import { outlineOf, type Column, type Outline } from './outline';

/** Rows by file and table. */
export type AddedRows = Record<string, Record<string, object[]>>;
type Columns = Record<string, Column>;

/** The columns of a row class, with those of the class that it extends. */
function columnsOf(name: string, classes: Outline['rows']): Columns | undefined {
    const { base, columns } = classes[name] ?? {};
    return columns && { ...(base && columnsOf(base, classes)), ...columns };
}

/** A row as a list of its cells. It ends with the last column that it names or that no row leaves out; what it doesn't name is empty. */
function cellsOf(row: object, columns: Columns): unknown[] {
    const places = Object.entries(columns).flatMap(([name, [place, , isOptional]]) => (isOptional && !(name in row) ? [] : place)),
        cells: unknown[] = Array(Math.max(...places) + 1).fill(0);
    for (const [place, empty] of Object.values(columns)) if (place < cells.length) cells[place] = empty;
    for (const [name, value] of Object.entries(row))
        if (columns[name]) cells[columns[name][0]] = typeof value === 'boolean' ? Number(value) : value;
    return cells;
}

/** The rows that features add, each as the list of its cells. @param errors takes the names of columns that a table lacks */
export function listRows(errors: string[], added: AddedRows = featureRows): [path: string, table: string, rows: object[]][] {
    const classes: Outline['rows'] = Object.assign({}, ...listFiles('game/tables', /(?<!\.test)\.ts$/).map(path => outlineOf(path).rows));
    return Object.entries(added).flatMap(([path, tables]) =>
        Object.entries(tables).map(([table, rows]): [string, string, object[]] => {
            const columns = columnsOf(`${table}_item`, classes);
            if (!columns) return [path, table, rows];
            const named = rows.filter(row => !Array.isArray(row)),
                unknown = new Set(named.flatMap(Object.keys).filter(name => !columns[name]));
            errors.push(...[...unknown].map(name => `${path}: ${table} has no column ${name}`));
            return [path, table, rows.map(row => (Array.isArray(row) ? row : cellsOf(row, columns)))];
        }),
    );
}
