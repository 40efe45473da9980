import type { Rows } from '../rows';

const [GIFT_MONEY, MONEY, SUMMONS, CHAT_ITEM] = [102, 101, 50001, 901];
const GIFT = 1050020;

export default {
    // For whoever is bound to an inviter.
    s_achieve: [[1820001, 200006, 1, 182, GIFT, 77627022, 0]],
    s_gift: [
        [GIFT, GIFT_MONEY, 100, 0],
        [GIFT, MONEY, 50000, 0],
        [GIFT, SUMMONS, 2, 0],
        [GIFT, CHAT_ITEM, 20, 0],
    ],
} satisfies Rows;
