import { EFFECT } from './growth';
import { range, type Rows } from './rows';

/** Pets with talents that can be raised. */
export const TALENTED = [3300000, 3000050, 3000051, 3000053, 3000054];
const TOP = 5;

export default {
    s_talent_levup: TALENTED.flatMap((card, i) =>
        range(1, TOP).map(lev => ({
            id: TOP * i + lev,
            card_typeid: card,
            lev,
            con_lev_needed: 10 * lev,
            cost_type: 2105,
            cost_num: lev,
            per_exp: 10,
            total_exp: 100 * lev,
            attr_type1: EFFECT.attack,
            attr_val1: 100 * lev,
            attr_type2: EFFECT.life,
            attr_val2: 200 * lev,
        })),
    ),
} satisfies Rows;
