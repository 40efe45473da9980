import { ITEM } from '../../game/constants/itemTypes';
import { EFFECT } from './growth';
import type { Rows } from './rows';

const NAMES = ['初醒', '微光', '流泉', '輕嵐', '朝霞', '驚雷', '星河', '明月', '烈日', '太初'];

export default {
    s_spirit: NAMES.map((desc, i) => {
        const lev = i + 1;
        return {
            id: lev,
            lev,
            desc,
            total_exp: 500 * lev,
            cost_item: ITEM.spiritDew,
            cost_num: 2 * lev,
            exp_per: 20,
            attr_type1: EFFECT.attack,
            attr_val1: 100 * lev,
            attr_type2: EFFECT.defence,
            attr_val2: 60 * lev,
            attr_type3: EFFECT.life,
            attr_val3: 300 * lev,
            unit_num: 5,
            unit_val: 10,
        };
    }),
} satisfies Rows;
