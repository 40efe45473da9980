import { CARD_KIND } from '../../game/constants/cardAttributes';
import { cardsOf } from './growth';
import type { Rows } from './rows';

/** What the hero of each job begins with. */
const ATTRS = { hp: 800, mp: 100, mag_att: 80, att: 80, phy_def: 50, mag_def: 50, hit: 20, dod: 10, cri: 10, cri_def: 10, spe: 20 };

export default {
    s_card_soul: cardsOf(CARD_KIND.hero).map(({ id }) => ({ type_id: id, soul: 1, ...ATTRS })),
} satisfies Rows;
