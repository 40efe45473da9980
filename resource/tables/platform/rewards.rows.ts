import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { giftRows, goalRow, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const CERTIFICATION_GIFT = 7180000,
    QUESTIONNAIRE_GIFT = 7180001,
    APP_GIFT = 1050032;

export default {
    s_achieve: [goalRow(GOAL_CATEGORY.certification, 1, { AchieveType: GOAL.certified, GoalVal: 1, GiftID: CERTIFICATION_GIFT })],
    s_gift: [
        ...giftRows(CERTIFICATION_GIFT, [ITEM.giftMoney, 200], [ITEM.money, 50000], [ITEM.wingRankItem, 10]),
        ...giftRows(QUESTIONNAIRE_GIFT, [ITEM.giftMoney, 200], [ITEM.money, 50000]),
        ...giftRows(APP_GIFT, [ITEM.giftMoney, 300], [ITEM.money, 100000], [ITEM.wingRankItem, 15], [ITEM.mountRankItem, 15]),
    ],
} satisfies Rows;
