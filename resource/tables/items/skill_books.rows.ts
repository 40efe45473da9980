// Skill books of the auction house and the treasure maps.
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, type Rows } from '../rows';
const FIRST_GIFT = 7100030;
/** Each book and the essence that its reader gains: worth about the book's start price at auction. */
const BOOKS = [
    [61001001, 20],
    [61002001, 25],
    [62003001, 10],
    [62004001, 12],
    [62101001, 12],
];

export default {
    s_gift: BOOKS.flatMap(([, essence], i) => giftRows(FIRST_GIFT + i, [ITEM.skillEssence, essence])),
    s_item_use_cost: BOOKS.map(([book], i) => ({ itemType: book, pkgID: FIRST_GIFT + i, defaultOpenNum: 1 })),
} satisfies Rows;
