import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import cardTable from '../base/s_card.rows';
import {
    absorbed,
    cardOf,
    EFFECT,
    joinRows,
    rankAttrs,
    rankCosts,
    rebirth,
    rowId,
    soulAttrs,
    soulCosts,
    starCosts,
    TOP_SOUL,
} from '../growth';
import { range, type Cells, type Rows } from '../rows';

const KIND = CARD_KIND.mercenary;
const RANKS_PER_STAR = 15;
/** The highest rank of a star: 16, 31 ... 226. */
const ceiling = (star: number) => RANKS_PER_STAR * (star + 1) + 1;
/** A star adds a twentieth of what the rank gives, and a pet gains it at the star's highest rank: these ranks, all stars together. */
const ranksRisen = (stars: number) => range(0, stars - 1).reduce((sum, star) => sum + ceiling(star), 0);
/** As `GetStarUpByQua`. */
const topStar = (quality: number) => [0, 0, 0, 0, 8, 9][quality] ?? TOP_SOUL;
const LIGHT_AND_DARK = [4, 5];
/** From this rank on a pet stands in a ring of light, and a beast is drawn larger. */
const GROWN_RANK = 161;

const VARIATIONS = 10;
/** The last variation is worth so many steps. */
const FULL_VARIATION = 15;
/** The skills that washing gives, of which each pet has eight. */
const WASHED = range(2003, 2014).map(type => type * 1000 + 1);
/** Comprehension levels: six skills may rise four levels each. */
const COMPREHENSION = { kind: 83, top: 24 };
/** Chance that a rebirth makes a variant, in hundredths of a percent. */
const VARIANT_RATE = 2500;

/** All rows that a pet needs to grow, from its row of `s_card`. */
export function petRows(row: Cells<'s_card'>): Rows {
    const card = cardOf(row),
        { id, quality, element, piece } = card,
        born = [row.skill1, row.skill2, row.skill3].filter(skill => !!skill),
        others = WASHED.filter(skill => !born.includes(skill)),
        pool = [...born, ...range(0, 4).map(i => others[(id + i) % others.length])];
    return {
        s_rank_cost_attr: rankAttrs(card, ceiling(topStar(quality)), quality, rank => [EFFECT.speed, rank]),
        s_train_card_attr: absorbed(card),
        s_card_soul_attr: soulAttrs(card, soul => (quality * ranksRisen(soul)) / 20),
        s_card_star_cost: piece && LIGHT_AND_DARK.includes(element) ? starCosts(card, piece, 10) : [],
        s_card_rebirth: [[...rebirth(card).slice(0, -1), VARIANT_RATE]],
        s_card_variance: range(1, VARIATIONS).map(num => {
            const points = quality * (num < VARIATIONS ? num : FULL_VARIATION);
            return [rowId(id, num), id, num, EFFECT.life, 60 * points, EFFECT.attack, 15 * points, EFFECT.defence, 10 * points, 0, 0, 0, 0];
        }),
        s_star_pos: (ceiling(topStar(quality)) < GROWN_RANK ? [] : ['', 'ground_ring']).map((ring, look) => [
            ...[rowId(id, look), id, look * GROWN_RANK, look, '', '', ring, '', '', '', 100, 100, 0, 0],
        ]),
        s_pet_main_skill: born.length ? [[id, Math.max(3, quality - 1), ...pool.slice(2, 5)]] : [],
        s_skill_weight_pool: born.length ? pool.map((skill, i) => [rowId(id, i), id, skill]) : [],
    };
}

export default joinRows(
    {
        // a pet counts its experience point by point
        s_rank_cost: rankCosts(KIND, ceiling(TOP_SOUL), rank => ({
            rankExp: 10 + 5 * Math.floor(rank / 5),
            exp: 1,
            money: 100 + 10 * rank,
            item: ITEM.petRankItem,
            count: 1,
            soul: Math.floor((rank - 1) / RANKS_PER_STAR),
        })),
        // what the pages of points tell of quality and level, and the stars that the file lacks
        s_card_score: [
            ...range(2, 8).map(quality => [rowId(160, quality), 2, quality, 100 * quality]),
            ...range(1, 12).map(step => [rowId(160, 100 + step), 3, 25 * step, 50 * step]),
            ...range(6, TOP_SOUL).map(soul => [rowId(160, 200 + soul), 4, soul, 10 * soul]),
            ...[1, 3, 5].map(star => [rowId(160, 300 + star), 7, star, 5 * star]),
        ],
        s_card_soul_cost: soulCosts(KIND, ceiling, [0, 1, 2]),
        // from level 0, so that a rebirth gives back just what was paid
        s_sacrifice_price: range(0, COMPREHENSION.top).map(level => [
            100 * COMPREHENSION.kind + level,
            COMPREHENSION.kind,
            level,
            level && Math.min(10 * (level + 1), 100),
        ]),
    },
    ...cardTable.s_card.filter(row => row.mainType === KIND).map(petRows),
);
