import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, type Rows } from '../rows';

/** The cat's daily gift. */
export default {
    s_achieve: [
        goalRow(GOAL_CATEGORY.dailyGifts, 1053, { AchieveType: GOAL.luckyCatGift, GoalVal: 1, GiftID: 7273001, DescInfoID: 900581001 }),
    ],
    s_gift: giftRows(7273001, [ITEM.giftMoney, 50], [ITEM.money, 50000]),
} satisfies Rows;
