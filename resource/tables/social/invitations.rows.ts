import { giftRows, goalRow, type Rows } from '../rows';

const [GIFT_MONEY, MONEY, SUMMONS, CHAT_ITEM] = [102, 101, 50001, 901];
const GIFT = 1050020;

export default {
    // For whoever is bound to an inviter.
    s_achieve: [goalRow(182, 1, { AchieveType: 200006, GoalVal: 1, GiftID: GIFT, DescInfoID: 77627022 })],
    s_gift: giftRows(GIFT, [GIFT_MONEY, 100], [MONEY, 50000], [SUMMONS, 2], [CHAT_ITEM, 20]),
} satisfies Rows;
