import { giftRows, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const CERTIFIED = 120092;
const CERTIFICATION_GIFT = 7180000,
    QUESTIONNAIRE_GIFT = 7180001,
    APP_GIFT = 1050032;

export default {
    s_achieve: [{ id: 1800001, AchieveType: CERTIFIED, GoalVal: 1, TypeID: 180, GiftID: CERTIFICATION_GIFT, DescInfoID: 901800001 }],
    s_gift: [
        ...giftRows(CERTIFICATION_GIFT, [ITEM.giftMoney, 200], [ITEM.money, 50000], [ITEM.wingRankItem, 10]),
        ...giftRows(QUESTIONNAIRE_GIFT, [ITEM.giftMoney, 200], [ITEM.money, 50000]),
        ...giftRows(APP_GIFT, [ITEM.giftMoney, 300], [ITEM.money, 100000], [ITEM.wingRankItem, 15], [ITEM.mountRankItem, 15]),
    ],
} satisfies Rows;
