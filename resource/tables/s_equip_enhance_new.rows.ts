import { CARD_KIND } from '../../game/constants/cardAttributes';
import { ITEM } from '../../game/constants/itemTypes';
import { EFFECT } from './growth';
import { range, type Rows } from './rows';

const LEVELS = 10;
const STARS = 3;

/** The equipment of god mercenaries, by position, star and enhancement. */
export default {
    s_equip_enhance_new: range(1, 6).flatMap(pos =>
        range(1, STARS).flatMap(star =>
            range(0, LEVELS - 1).map(level => ({
                id: LEVELS * (STARS * (pos - 1) + star - 1) + level + 1,
                pos,
                star_lev: star,
                card_type: CARD_KIND.godMercenary,
                user_lev: 1 + 3 * level,
                enhance_lev: level,
                cost_item: ITEM.godEquipMaterial,
                cost_num: 4 * level,
                attr_type1: pos % 2 ? EFFECT.attack : EFFECT.defence,
                attr_val1: 50 * star * level,
                attr_type2: EFFECT.life,
                attr_val2: 80 * star * level,
                rate: 10000 - 300 * level,
            })),
        ),
    ),
} satisfies Rows;
