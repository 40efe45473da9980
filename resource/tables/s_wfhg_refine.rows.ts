import { CARD_KIND } from '../../game/constants/cardAttributes';
import { EFFECT } from './growth';
import { range, type Rows } from './rows';

const TOP = 5;

export default {
    s_wfhg_refine: [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman].flatMap((kind, i) =>
        range(1, TOP).map(lev => ({
            id: TOP * i + lev,
            card_type: kind,
            lev,
            attr_type1: EFFECT.attack,
            attr_val1: 80 * lev,
            attr_type2: EFFECT.defence,
            attr_val2: 50 * lev,
            attr_type3: EFFECT.life,
            attr_val3: 200 * lev,
        })),
    ),
} satisfies Rows;
