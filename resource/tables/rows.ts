import { ACTIVITY_PAGE } from '../../game/constants/announcedActivities';
import type * as game from '#game';
import type * as late from '#late';
import type { HasColumns } from '../../game/tables/RowOf';

type Classes = typeof game & typeof late;
type ColumnsOf<C> = C extends HasColumns<infer F> ? (unknown extends F ? never : Partial<F>) : never;

/** A row's cells by the names that the columns have in the table's class, such as `s_map_item`. What isn't named is empty. */
export type Cells<T extends string> = `${T}_item` extends keyof Classes ? ColumnsOf<Classes[`${T}_item`]> : never;

/** A row of a table. Short ones may be lists of all their cells. */
export type Row<T extends string> = unknown[] | Cells<T>;

type TableOf<C> = C extends `${infer T}_item` ? T : C;

/** What a file `<feature>/<name>.rows.ts` exports as its default: rows by table, which the build appends to those of the table's file. */
export type Rows = { [T in TableOf<keyof Classes>]?: Row<T>[] };

/** Tables without a row, for code that adds them one by one. */
export const emptyTables = <T extends keyof Rows>(...tables: T[]): { [K in T]: Row<K>[] } =>
    Object.fromEntries(tables.map(table => [table, []])) as unknown as { [K in T]: Row<K>[] };

/** The whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number): number[] => Array.from({ length: last - first + 1 }, (_, i) => first + i);

export type Amount = readonly [item: number, count: number];

/** A thing that a gift holds. It has a weight if a draw takes one thing of the gift. */
export type Prize = readonly [item: number, count: number, weight?: number];

/** What a gift holds, as rows of `s_gift`. */
export const giftRows = (id: number, ...contents: readonly Prize[]): unknown[][] =>
    contents.map(([item, count, weight = 0]) => [id, item, count, weight]);

/** The nth goal of a category, as a row of `s_achieve`. Its text has the id 900000000 + its own, unless it names another. */
export function goalRow(category: number, n: number, goal: Cells<'s_achieve'>): Cells<'s_achieve'> {
    const id = 10000 * category + n;
    return { id, TypeID: category, DescInfoID: 900000000 + id, activeExp: 0, ...goal };
}

/** An item on the bag's first page, as a row of `s_item_type`. @param worth in money, when it is sold @param more what it has otherwise */
export const itemRow = (
    id: number,
    name: string,
    quality: number,
    worth: number,
    desc: string,
    more: Cells<'s_item_type'> = {},
): Cells<'s_item_type'> => ({ id, defName: name, quantity: quality, package_type: 1, money_val: worth, desc, use_lev: 1, ...more });

/** What an item is composed of, as a row of `s_item_create`. @param tab and group in the compose window @param materials up to four */
export function recipeRow(id: number, tab: number, group: number, materials: readonly Amount[], money = 0): Cells<'s_item_create'> {
    const [[type1, num1], [type2, num2] = [0, 0], [type3, num3] = [0, 0], [type4, num4] = [0, 0]] = materials,
        used = { type1, num1, type2, num2, type3, num3, type4, num4 };
    return { id, create_type: tab, classfication_type: group, ...used, money, lev_req: 1, suc_rate: 10000 };
}

interface GoodTerms {
    oldPrice?: number;
    level?: number;
    /** VIP level. */
    vip?: number;
    /** Good that takes its place when it is sold out. */
    next?: number;
    /** What unlocks it: see `s_shop`. */
    unlockRob?: number;
    unlockInsTime?: number;
    unlocksjPkPos?: number;
}

/**
 * A good of a shop, as a row of `s_shop`.
 * @param title empty if it has the name of what it gives @param gift what it holds @param limit 0 for none
 * @param costs up to three
 */
export function shopGood(
    id: number,
    title: string,
    gift: number,
    limit: number,
    costs: readonly Amount[],
    terms: GoodTerms = {},
): unknown[] {
    const { oldPrice = 0, level = 1, vip = 0, next = 0, unlockRob = 0, unlockInsTime = 0, unlocksjPkPos = 0 } = terms,
        [first, second = [0, 0], third = [0, 0]] = costs,
        locks = [0, unlockRob, 0, unlockInsTime, unlocksjPkPos];
    return [id, title, gift, vip, limit, ...first, oldPrice, level, ...locks, ...second, ...third, next];
}

/**
 * How an announced activity is shown: on a page of steps, unless its look says otherwise.
 * @param id activity type; a ranking has its rank type as a negative number
 */
export const activityRow = (
    id: number,
    group: number,
    { icon, ...look }: Cells<'bus_list_ser'> & { title: string; icon: string },
): Cells<'bus_list_ser'> => ({
    id,
    group,
    tbl: ACTIVITY_PAGE.steps,
    img: icon,
    img_entry: icon,
    list_icon: icon,
    itemTitle: '{0}',
    stepDesc: look.itemTitle ?? '{0}',
    currDesc: '',
    ...look,
});

/** The first of six gifts, for the places 1, 3, 10, 20, 50 and 100 of rankings that take much premium money or a week. */
export const GREAT_RANKING_GIFTS = 7260001;

/** What the places of a ranking earn: the last place of each bracket, and the least value that it asks for. */
export const rankAwards = (
    rankType: number,
    brackets: readonly (readonly [lastPlace: number, gift: number, least: number])[],
    set = 0,
): Cells<'s_pk_daypos_award'>[] =>
    brackets.map(([last, gift, least], i) => ({
        id: 100 * rankType + 10 * set + i,
        rank_type: rankType,
        high_pos: (brackets[i - 1]?.[0] ?? 0) + 1,
        low_pos: last,
        gift,
        mixType: set,
        min_cost: least,
    }));

/**
 * A recharge package that an offer sells. It brings as much premium money as its price has hundredths.
 * @param itemType what it sells, when that is an item
 */
export const salePackage = (id: number, price: number, name: string, itemType = 0): Cells<'s_rmbpackage_lev'> => ({
    id,
    showIdx: id,
    ShowType: 1,
    emoney_desc: name,
    itemType,
    open_lev: 1,
    rmb: price,
    emoney: price,
    Discount: Math.ceil(price / 50) * 100 - 1,
});
