import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { cardsOf, EFFECT, joinRows, rankAttrs, rankCosts, rowId, type Card } from '../growth';
import { range, type Rows } from '../rows';

const KIND = CARD_KIND.totem;
const TOP_LEVEL = 60;
const TOP_STAR = 10;

function totemRows(card: Card): Rows {
    const [stone, spirit] = card.element > 100 ? [100002, 100003] : [100000, 100001];
    const step = (rank: number) => ({ rankExp: 50, exp: 10, money: 200 * rank, item: stone, count: Math.ceil(rank / 5) });
    const more = (rank: number) => [EFFECT.hit, EFFECT.dodge, EFFECT.crit, EFFECT.critDefence].flatMap(effect => [effect, 10 * rank]);
    return {
        s_rank_cost: rankCosts(KIND, TOP_LEVEL, step, card.id),
        s_rank_cost_attr: rankAttrs(card, TOP_LEVEL, card.quality, more),
        s_sj_totem_soul: range(0, TOP_STAR).map(star => [
            ...[rowId(card.id, star), card.id, card.name, star, 5 * (star + 1), stone, 10 * (star + 1), spirit, 2 * (star + 1)],
            ...Array<number>(7).fill(1000 * star),
            ...(star ? [EFFECT.damage, 50 * star] : [0, 0]),
        ]),
    };
}

export default joinRows(...cardsOf(KIND).map(totemRows));
