// The ordination: the reward for all eight gods, the daily gift, and where the gods are found.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, range, type Rows } from '../rows';
const DAILY = 7272002;

export default {
    s_gift: [
        ...giftRows(7272001, [ITEM.premiumMoney, 2000], [ITEM.godKingSpar, 100], [ITEM.callItem, 30], [ITEM.godPill, 2000]),
        ...giftRows(
            DAILY,
            [ITEM.giftMoney, 100],
            [ITEM.callItem, 2],
            [ITEM.godKingSpar, 5],
            [ITEM.enhanceStone, 50],
            [ITEM.godPill, 200],
            [ITEM.money, 100000],
        ),
    ],
    s_achieve: range(1, 2).map(n =>
        goalRow(GOAL_CATEGORY.ordination, 100 + n, { AchieveType: GOAL.ordinationGift, GoalVal: n, GiftID: DAILY, DescInfoID: 901580009 }),
    ),
} satisfies Rows;
