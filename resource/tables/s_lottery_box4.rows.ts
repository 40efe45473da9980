import { ACTIVITY } from '../../game/constants/announcedActivities';
import { ITEM } from '../../game/constants/itemTypes';
import type { Rows } from './rows';

export default {
    s_lottery_box4: [
        {
            id: 1,
            act_type: ACTIVITY.rechargeBox,
            number: 1,
            lev: 1,
            effectiveTimes: 3,
            duration: 86400,
            completion_type: 1,
            itemId: ITEM.premiumMoney,
            p_price: 600,
            o_price: 1280,
            giftId: 7291061,
        },
        {
            id: 2,
            act_type: ACTIVITY.secondRechargeBox,
            number: 1,
            lev: 1,
            effectiveTimes: 3,
            duration: 86400,
            completion_type: 1,
            itemId: ITEM.premiumMoney,
            p_price: 6800,
            o_price: 12800,
            giftId: 7291062,
        },
    ],
} satisfies Rows;
