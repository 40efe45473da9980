import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, type Rows } from '../rows';
const GIFT = 1050020;

export default {
    // For a player who is bound to an inviter.
    s_achieve: [goalRow(GOAL_CATEGORY.friendBound, 1, { AchieveType: GOAL.friendBound, GoalVal: 1, GiftID: GIFT, DescInfoID: 77627022 })],
    s_gift: giftRows(GIFT, [ITEM.giftMoney, 100], [ITEM.money, 50000], [ITEM.callItem, 2], [ITEM.chatItem, 20]),
} satisfies Rows;
