/** What a file `<feature>/<name>.rows.ts` exports as its default: rows by table, which the build appends to those of the table's file. */
export type Rows = Record<string, unknown[][]>;

/** The whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number): number[] => Array.from({ length: last - first + 1 }, (_, i) => first + i);
