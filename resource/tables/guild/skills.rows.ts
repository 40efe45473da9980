import { ITEM } from '../../../game/constants/itemTypes';
import { range, type Rows } from '../rows';

/** The attribute that each skill raises most; all but the one for life add some life. */
const ATTRS = [2, 3, 1, 6, 7, 8, 9, 5];
const LIFE = 1;
const LEVELS = 20;

export default {
    s_guild_skill: ATTRS.flatMap((attr, i) =>
        range(1, LEVELS).map(lev => {
            const slot = i + 1;
            return {
                id: 100 * slot + lev,
                skillPos: slot,
                guildLev: Math.ceil(lev / 2),
                skillLev: lev,
                uplev_cost_num1: 50 * lev,
                img: slot,
                attType1: attr,
                attVal1: (attr === LIFE ? 150 : 30) * lev,
                attType2: attr === LIFE ? 0 : LIFE,
                attVal2: attr === LIFE ? 0 : 50 * lev,
                uplev_cost_item: ITEM.guildContribution,
            };
        }),
    ),
} satisfies Rows;
