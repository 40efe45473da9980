// Skill books of the auction house and the treasure maps.
import { giftRows, type Rows } from '../rows';

const ESSENCE = 2106;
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
    s_gift: BOOKS.flatMap(([, essence], i) => giftRows(FIRST_GIFT + i, [ESSENCE, essence])),
    s_item_use_cost: BOOKS.map(([book], i) => ({ itemType: book, pkgID: FIRST_GIFT + i, defaultOpenNum: 1 })),
} satisfies Rows;
