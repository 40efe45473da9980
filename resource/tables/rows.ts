/** What a file `<feature>/<name>.rows.ts` exports as its default: rows by table, which the build appends to those of the table's file. */
export type Rows = Record<string, unknown[][]>;

/** The whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number): number[] => Array.from({ length: last - first + 1 }, (_, i) => first + i);

/**
 * A recharge package that an offer sells, as a row of `s_rmbpackage_lev`. It brings as much premium money as its price has hundredths.
 * @param itemType what it sells, when that is an item
 */
export const salePackage = (id: number, price: number, name: string, itemType = 0): unknown[] =>
    // prettier-ignore
    [id, price, price, 0, 0, name, '', '', Math.ceil(price / 50) * 100 - 1, 1, id, 0, 0, 0, 0, 1, itemType];
