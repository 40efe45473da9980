import { ITEM } from '../../../game/constants/itemTypes';
import { range, type Rows } from '../rows';

/** The attribute that each skill raises most; all but the one for life add some life. */
const ATTRS = [2, 3, 1, 6, 7, 8, 9, 5];
const LIFE = 1;
const LEVELS = 20;

export default {
    s_guild_skill: ATTRS.flatMap((attr, i) =>
        range(1, LEVELS).map(lev => {
            const slot = i + 1,
                life = attr === LIFE ? [0, 0] : [LIFE, 50 * lev];
            return [
                100 * slot + lev,
                slot,
                Math.ceil(lev / 2),
                lev,
                50 * lev,
                slot,
                attr,
                (attr === LIFE ? 150 : 30) * lev,
                ...life,
                ITEM.guildContribution,
            ];
        }),
    ),
} satisfies Rows;
