import { cardsOf, EFFECT, joinRows, rankAttrs, rankCosts, rebirth, soulAttrs, soulCosts, starCosts, TOP_SOUL, type Card } from '../growth';
import type { Rows } from '../rows';

const KIND = 2;
const RANKS_PER_STAR = 15;
/** The highest rank of a star: 16, 31 ... 226. */
const ceiling = (star: number) => RANKS_PER_STAR * (star + 1) + 1;
/** As `GetStarUpByQua`. */
const topStar = (quality: number) => [0, 0, 0, 0, 8, 9][quality] ?? TOP_SOUL;
const LIGHT_AND_DARK = [4, 5];

/** All rows that a pet needs to grow. */
export function petRows(card: Card): Rows {
    const { quality, element, piece } = card;
    return {
        s_rank_cost_attr: rankAttrs(card, ceiling(topStar(quality)), quality, rank => [EFFECT.speed, rank]),
        s_card_soul_attr: soulAttrs(card),
        s_card_star_cost: piece && LIGHT_AND_DARK.includes(element) ? starCosts(card, piece, 10) : [],
        s_card_rebirth: [rebirth(card)],
    };
}

export default joinRows(
    {
        // a pet counts its experience point by point
        s_rank_cost: rankCosts(KIND, ceiling(TOP_SOUL), rank => ({
            rankExp: 10 + 5 * Math.floor(rank / 5),
            exp: 1,
            money: 100 + 10 * rank,
            item: 36,
            count: 1,
            soul: Math.floor((rank - 1) / RANKS_PER_STAR),
        })),
        s_card_soul_cost: soulCosts(KIND, ceiling, [0, 1, 2]),
    },
    ...cardsOf(KIND).map(petRows),
);
