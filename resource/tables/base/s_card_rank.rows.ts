import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { cardsOf } from '../growth';
import type { Rows } from '../rows';

/** The pets of the pet call, the first ones of the table. */
const CALLED = 17;

export default {
    s_card_rank: cardsOf(CARD_KIND.mercenary)
        .slice(0, CALLED)
        .map(({ id, quality }) => ({
            type_id: id,
            hp_begin: 300 * quality,
            hp_end: 400 * quality,
            mp_begin: 80,
            mp_end: 120,
            att_begin: 30 * quality,
            att_end: 45 * quality,
            phy_def_begin: 20 * quality,
            phy_def_end: 30 * quality,
            hit_begin: 8 * quality,
            hit_end: 12 * quality,
            dod_begin: 4 * quality,
            dod_end: 6 * quality,
            cri_begin: 4 * quality,
            cri_end: 6 * quality,
            cri_def_begin: 4 * quality,
            cri_def_end: 6 * quality,
            spe_begin: 8 + 4 * quality,
            spe_end: 12 + 6 * quality,
            growth_begin: 10000 + 500 * quality,
            growth_end: 11000 + 1000 * quality,
        })),
} satisfies Rows;
