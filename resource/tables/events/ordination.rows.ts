// The ordination: the reward for all eight gods, the daily gift, and where the gods are found.
import { giftRows, goalRow, range, type Rows } from '../rows';

const [MONEY, GIFT_MONEY, PREMIUM, STONE, CALL, CRYSTAL, GOD_STONE] = [101, 102, 100, 14400000, 50001, 50004, 90007];
const DAILY = 7272002;

export default {
    s_gift: [
        ...giftRows(7272001, [PREMIUM, 2000], [CRYSTAL, 100], [CALL, 30], [GOD_STONE, 2000]),
        ...giftRows(DAILY, [GIFT_MONEY, 100], [CALL, 2], [CRYSTAL, 5], [STONE, 50], [GOD_STONE, 200], [MONEY, 100000]),
    ],
    s_achieve: range(1, 2).map(n => goalRow(158, 100 + n, { AchieveType: 110106, GoalVal: n, GiftID: DAILY, DescInfoID: 901580009 })),
} satisfies Rows;
