import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, type Rows } from '../rows';

export default {
    s_achieve: [
        goalRow(GOAL_CATEGORY.dailyGifts, 1052, { AchieveType: GOAL.mainLineGift, GoalVal: 1, GiftID: 7263001, DescInfoID: 900581001 }),
    ],
    s_gift: giftRows(7263001, [ITEM.giftMoney, 20], [ITEM.money, 30000]),
} satisfies Rows;
