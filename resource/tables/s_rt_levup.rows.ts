import { ITEM } from '../../game/constants/itemTypes';
import { range, type Rows } from './rows';
import { TALENTED } from './s_talent_levup.rows';

const TOP = 5;
const skill = (type: number, level: number) => 1000 * type + Math.min(TOP, level);

/** The race talents of pets. */
export default {
    s_rt_levup: TALENTED.flatMap((card, i) =>
        range(1, TOP).map(lev => ({
            id: TOP * i + lev,
            card_typeid: card,
            con_lev: 10 * lev,
            talent_lev_needed: lev,
            cost_type1: 2105,
            cost_num1: lev,
            cost_type2: ITEM.money,
            cost_num2: 1000 * lev,
            skill_id1: skill(2003, lev),
            levup_skill_id1: skill(2003, lev + 1),
            skill_id2: skill(2004, lev),
            levup_skill_id2: skill(2004, lev + 1),
        })),
    ),
} satisfies Rows;
