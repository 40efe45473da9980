import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import {
    cardsOf,
    EFFECT,
    joinRows,
    mainAttrs,
    pairs,
    rankAttrs,
    rankCosts,
    rebirth,
    rowId,
    soulAttrs,
    soulCosts,
    soulMoney,
    soulPieces,
    starCosts,
    TOP_SOUL,
    type Card,
} from '../growth';
import { range, type Rows } from '../rows';

const KIND = CARD_KIND.godMercenary;
const RANKS_PER_SOUL = 20;
const SUB_STARS = 10;
/** The highest rank of a soul level: 21, 41 ... 301. */
const ceiling = (soul: number) => RANKS_PER_SOUL * (soul + 1) + 1;
const TOP_RANK = ceiling(TOP_SOUL);
/** The star level that is needed to leave a soul level. Each star stands once: the rank that it allows is read from here. */
const STAR_NEEDED: Record<number, number> = { 6: 1, 8: 2, 10: 3, 12: 4, 13: 5 };
/** From each of these ranks on a god mercenary has another look. */
const LOOK_RANKS = [0, 81, 161];

/** All rows that a god mercenary needs to grow. */
export function godMercenaryRows(card: Card): Rows {
    const { id, quality, piece } = card;
    return {
        s_rank_cost_attr: rankAttrs(card, TOP_RANK, quality, rank => [EFFECT.speed, rank]),
        s_card_soul_attr: soulAttrs(card),
        s_card_soul_cost_new: range(0, TOP_SOUL).map(soul => {
            return [rowId(id, soul), id, soul, ceiling(soul), soulMoney(soul), piece, soulPieces(soul), STAR_NEEDED[soul] ?? 0];
        }),
        // a row holds the price of reaching its sub-star, and the attributes of all up to it
        s_god_mer_star: range(0, SUB_STARS * TOP_SOUL).map(n => {
            const soul = Math.max(0, Math.ceil(n / SUB_STARS) - 1);
            return [rowId(id, n), id, n, ...pairs(10, mainAttrs(2 * n)), ITEM.godStarStone, soul + 1, RANKS_PER_SOUL * soul];
        }),
        s_card_star_cost: starCosts(card, piece, 10),
        s_card_rebirth: [rebirth(card)],
        s_star_pos: LOOK_RANKS.map((rank, look) => {
            const size = 100 + 5 * look;
            return [rowId(id, look), id, rank, look, look ? `awakened_${look}` : '', '', '', '', '', '', size, size, 0, 0];
        }),
    };
}

const skillBox = (type: number, n: number, soul: number, rank: number) => ({
    id: 100 * type + n,
    type,
    main_type: KIND,
    open_num: n,
    soul_lev: soul,
    cost_item: ITEM.godMercenaryDrug,
    cost_num: 5 * n * type,
    rank_lev: rank,
});

export default joinRows(
    {
        // a card keeps its experience in one byte
        s_rank_cost: rankCosts(KIND, TOP_RANK, rank => ({
            rankExp: 20 + 10 * Math.floor(rank / 14),
            exp: 20,
            money: 0,
            item: ITEM.godPill,
            count: 1,
            soul: Math.floor((rank - 1) / RANKS_PER_SOUL),
        })),
        s_card_soul_cost: soulCosts(KIND, ceiling),
        s_skill_box_buy: [
            ...[51, 81, 121, 151, 201, 221, 261, 281].map((rank, i) => skillBox(1, i + 1, Math.floor((rank - 2) / RANKS_PER_SOUL), rank)),
            ...[101, 161, 201, 241].map((rank, i) => skillBox(2, i + 1, 0, rank)),
        ],
    },
    ...cardsOf(KIND).map(godMercenaryRows),
);
