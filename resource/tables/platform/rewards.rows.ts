import type { Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const CERTIFIED = 120092;
const CERTIFICATION_GIFT = 7180000,
    QUESTIONNAIRE_GIFT = 7180001,
    APP_GIFT = 1050032;

export default {
    s_achieve: [[1800001, CERTIFIED, 1, 180, CERTIFICATION_GIFT, 901800001, 0]],
    s_gift: [
        [CERTIFICATION_GIFT, ITEM.giftMoney, 200, 0],
        [CERTIFICATION_GIFT, ITEM.money, 50000, 0],
        [CERTIFICATION_GIFT, ITEM.wingRankItem, 10, 0],
        [QUESTIONNAIRE_GIFT, ITEM.giftMoney, 200, 0],
        [QUESTIONNAIRE_GIFT, ITEM.money, 50000, 0],
        [APP_GIFT, ITEM.giftMoney, 300, 0],
        [APP_GIFT, ITEM.money, 100000, 0],
        [APP_GIFT, ITEM.wingRankItem, 15, 0],
        [APP_GIFT, ITEM.mountRankItem, 15, 0],
    ],
} satisfies Rows;
