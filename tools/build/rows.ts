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

/** Makes the list of a row's cells. It ends with the last column that the row names or that no row leaves out; what isn't named is empty. */
function listerOf(columns: Columns): (row: object) => unknown[] {
    const empty: unknown[] = [],
        least = Math.max(...Object.values(columns).map(([place, , isOptional]) => (isOptional ? 0 : place + 1)));
    for (const [place, none] of Object.values(columns)) empty[place] = none;
    const blank = Array.from(empty, cell => cell ?? 0);
    return row => {
        const named = Object.entries(row).filter(([name]) => columns[name]),
            cells = blank.slice(0, Math.max(least, ...named.map(([name]) => columns[name][0] + 1)));
        for (const [name, value] of named) cells[columns[name][0]] = typeof value === 'boolean' ? Number(value) : value;
        return cells;
    };
}

/** The rows that features add, each as the list of its cells. @param errors takes the names of columns that a table lacks */
export function listRows(errors: string[], added: AddedRows = featureRows): [path: string, table: string, rows: object[]][] {
    const classes: Outline['rows'] = Object.assign({}, ...listFiles('game/tables', /(?<!\.test)\.ts$/).map(path => outlineOf(path).rows));
    return Object.entries(added).flatMap(([path, tables]) =>
        Object.entries(tables).map(([table, rows]): [string, string, object[]] => {
            const columns = columnsOf(`${table}_item`, classes);
            if (!columns) return [path, table, rows];
            const list = listerOf(columns),
                named = rows.filter(row => !Array.isArray(row)),
                unknown = new Set(named.flatMap(Object.keys).filter(name => !columns[name]));
            errors.push(...[...unknown].map(name => `${path}: ${table} has no column ${name}`));
            return [path, table, rows.map(row => (Array.isArray(row) ? row : list(row)))];
        }),
    );
}
