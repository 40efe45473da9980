import type * as game from '#game';
import type * as late from '#late';
import items from './base/s_item_type.json';

type Classes = typeof game & typeof late;
type Cells<C> = C extends { columns?: infer F } ? (unknown extends F ? never : Partial<F>) : never;

/**
 * A row of a table: `{ id: 7, name: '青石渡' }`, with the names that the columns have in the table's class, such as `s_map_item`.
 * What it doesn't name is empty. Short rows may be lists of all their cells.
 */
export type Row<T extends string> = unknown[] | (`${T}_item` extends keyof Classes ? Cells<Classes[`${T}_item`]> : never);

/** What a file `<feature>/<name>.rows.ts` exports as its default: rows by table, which the build appends to those of the table's file. */
export type Rows = { [C in keyof Classes as C extends `${infer T}_item` ? T : C]?: Row<C extends `${infer T}_item` ? T : C>[] };

/** Tables without a row, for code that adds them one by one. */
export const emptyTables = <T extends keyof Rows>(...tables: T[]): { [K in T]: Row<K>[] } =>
    Object.fromEntries(tables.map(table => [table, []])) as unknown as { [K in T]: Row<K>[] };

/** The whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number): number[] => Array.from({ length: last - first + 1 }, (_, i) => first + i);

/** Of an item, in gifts and prices. */
export type Amount = readonly [item: number, count: number];

/** What a gift holds, as rows of `s_gift`. */
export const giftRows = (id: number, ...contents: readonly Amount[]): unknown[][] => contents.map(([item, count]) => [id, item, count, 0]);

/** The name of an item of `base/s_item_type.json`. */
export const itemName = (id: number): string => items.s_item_type.find(row => row[0] === id)![1] as string;

/**
 * A good of a shop, as a row of `s_shop`.
 * @param gift what it holds @param limit 0 for none @param costs up to three items with their amounts
 */
export const shopGood = (
    id: number,
    title: string,
    gift: number,
    limit: number,
    costs: readonly (readonly [item: number, count: number])[],
    { oldPrice = 0, level = 1 } = {},
): unknown[] => {
    const [first, second = [0, 0], third = [0, 0]] = costs;
    return [id, title, gift, 0, limit, ...first, oldPrice, level, 0, 0, 0, 0, 0, ...second, ...third, 0];
};

/** How an announced activity is shown, as a row of `bus_list_ser`. */
export interface ActivityLook {
    title: string;
    icon: string;
    /** Kind of page: 2 steps, 3 steps with two targets, 6 a shop. */
    page?: number;
    /** How values are written. */
    valueAs?: number;
    /** A line or two below the title. */
    text?: string;
    /** Title of a step, with {0} for its goal. */
    step?: string;
    /** How far the player has come, with {0} for the value. */
    own?: string;
    /** Jump to where it is done. */
    goTo?: number;
    /** Its tab is marked as new. */
    isNew?: boolean;
    /** It shows whether the server announces it or not. */
    isFixed?: boolean;
    /** Of a ranking: heading of its values, what to do, what it takes to earn the gift for taking part and the first place, and more. */
    ranking?: [heading: string, task: string, participation: string, first: string, more: string];
}

/** @param id activity type; a ranking has its rank type as a negative number */
export const activityRow = (id: number, group: number, look: ActivityLook): unknown[] => {
    const { title, icon, page = 2, valueAs = 0, text = '', step = '{0}', own = '', goTo = 0, isNew = false, isFixed = false } = look,
        ranking = look.ranking ?? ['', '', '', '', ''];
    return [
        id,
        group,
        page,
        valueAs,
        title,
        step,
        text,
        icon,
        '',
        icon,
        icon,
        goTo,
        Number(isNew),
        ...ranking,
        step,
        own,
        0,
        0,
        Number(isFixed),
    ];
};

/** The first of six gifts, for the places 1, 3, 10, 20, 50 and 100 of rankings that take much premium money or a week. */
export const GREAT_RANKING_GIFTS = 7260001;

/** What the places of a ranking earn: the last place of each bracket, and the least value that it asks for. */
export const rankAwards = (
    rankType: number,
    brackets: readonly (readonly [lastPlace: number, gift: number, least: number])[],
    set = 0,
): unknown[][] =>
    brackets.map(([last, gift, least], i) => [
        100 * rankType + 10 * set + i,
        rankType,
        (brackets[i - 1]?.[0] ?? 0) + 1,
        last,
        gift,
        0,
        set,
        least,
    ]);

/**
 * A recharge package that an offer sells, as a row of `s_rmbpackage_lev`. It brings as much premium money as its price has hundredths.
 * @param itemType what it sells, when that is an item
 */
export const salePackage = (id: number, price: number, name: string, itemType = 0): unknown[] =>
    // prettier-ignore
    [id, price, price, 0, 0, name, '', '', Math.ceil(price / 50) * 100 - 1, 1, id, 0, 0, 0, 0, 1, itemType];
