import { EFFECT } from './growth';
import { range, type Rows } from './rows';

const SUITS = [
    { name: '烈陽', short: '烈', attr: EFFECT.attack, attrName: '攻擊', skill: 2211000 },
    { name: '寒月', short: '寒', attr: EFFECT.defence, attrName: '防禦', skill: 2212000 },
];

/** What three and six pieces of a suit of god mercenaries add. */
export default {
    s_equip_suit_new: SUITS.flatMap(({ name, short, attr, attrName, skill }, i) =>
        range(1, 3).flatMap(star =>
            [3, 6].map(pieces => {
                const points = (100 * star * pieces) / 3;
                return {
                    id: 100 * (i + 1) + 10 * star + pieces,
                    suit_id: i + 1,
                    star_lev: star,
                    equip_num: pieces,
                    attr_type1: attr,
                    attr_val1: points,
                    attr_type2: EFFECT.life,
                    attr_val2: 2 * points,
                    skill_id: pieces === 6 ? skill + star : 0,
                    effect_desc: `${attrName}+${points}、生命+${2 * points}`,
                    desc: `${name}${pieces}件`,
                    suit_desc: [`${name}套裝`, short],
                };
            }),
        ),
    ),
} satisfies Rows;
