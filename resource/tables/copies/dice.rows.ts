// The squares of the dice boards: every other one holds a gift.
import { giftRows, range, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const SQUARES = 26,
    BOARDS = [1, 2];
const FIRST_GIFT = 7193000;
const GIFT = 1,
    EVENT = 2;
const PRIZES: [item: number, count: number][] = [
    [ITEM.enhanceStone, 20],
    [ITEM.giftMoney, 50],
    [60501, 5],
    [ITEM.magicStone, 15],
    [ITEM.petRankItem, 20],
    [ITEM.money, 50000],
    [ITEM.materialBox, 2],
    [ITEM.spiritDew, 10],
    [ITEM.callItem, 1],
    [60601, 3],
    [ITEM.giftMoney, 100],
    [ITEM.godStarStone, 5],
    [ITEM.amulet, 1],
];

const giftOf = (board: number, i: number) => FIRST_GIFT + 100 * board + i;

export default {
    s_dice_game: BOARDS.flatMap(board =>
        range(1, SQUARES).map(n => (n % 2 ? [n, EVENT, 0, board] : [n, GIFT, giftOf(board, n / 2 - 1), board])),
    ),
    // The second board costs more, and gives more.
    s_gift: BOARDS.flatMap(board =>
        PRIZES.flatMap(([item, count], i) => giftRows(giftOf(board, i), [item, count * (board === 1 ? 1 : 4)])),
    ),
} satisfies Rows;
