import { ACT_TYPE } from '../../game/constants/activityTypes';
import { ITEM } from '../../game/constants/itemTypes';
import type { Rows } from './rows';

const PRICE = ITEM.premiumMoney;

/** Floors of the god trial at which packages are offered. Each upgrade of one costs 60 more than the last. */
export default {
    s_map_phase_recharge_task: [19, 59, 119, 199, 299, 449, 699, 999].map((floor, i) => {
        const first = 60 + 40 * i;
        return {
            id: i + 1,
            mapType: ACT_TYPE.godTrial,
            mapId: 6000000 + floor,
            upGift0: 7242160,
            costItem1: PRICE,
            costNum1: first,
            upGift1: 7242161,
            costItem2: PRICE,
            costNum2: first + 60,
            upGift2: 7242162,
            costItem3: PRICE,
            costNum3: first + 120,
            upGift3: 7242163,
            costItem4: PRICE,
            costNum4: first + 180,
            upGift4: 7242164,
            costItem5: PRICE,
            costNum5: first + 240,
            upGift5: 7242165,
        };
    }),
} satisfies Rows;
