import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import { cardsOf, EFFECT, joinRows, rankAttrs, rankCosts, rowId, starCosts, type Card } from '../growth';
import { range, type Rows } from '../rows';

/** The kinds that are reborn, with their material before and after the rebirth. */
const MATERIALS: Record<number, [before: number, after: number]> = {
    [CARD_KIND.wing]: [ITEM.wingRankItem, 200],
    [CARD_KIND.mount]: [ITEM.mountRankItem, 201],
    [CARD_KIND.weapon]: [ITEM.weaponRankItem, 202],
    [CARD_KIND.talisman]: [ITEM.talismanRankItem, 203],
    [CARD_KIND.formation]: [ITEM.formationRankItem, 204],
    [CARD_KIND.state]: [ITEM.stateRankItem, 205],
    [CARD_KIND.beast]: [ITEM.beastRankItem, 206],
    [CARD_KIND.lineage]: [ITEM.lineageRankItem, 207],
    [CARD_KIND.maid]: [ITEM.maidRankItem, 208],
    [CARD_KIND.warBook]: [ITEM.warBookRankItem, 209],
    [CARD_KIND.godSpear]: [ITEM.godSpearRankItem, 210],
    [CARD_KIND.specialArmour]: [ITEM.specialArmourRankItem, 211],
    [CARD_KIND.ring]: [ITEM.ringRankItem, 213],
};
const REBORN_RANK = 20;
const TOP_RANK = 40;
/** A look shows one star less than its rank, and has ten. */
const TOP_SKIN_RANK = 11;
const TOP_FACE_RANK = 10;
const HEAD_TITLE = CARD_KIND.headTitle;
const TOP_HEAD_RANK = 21;
const FACE = CARD_KIND.face;
/** 幻彩, which raises the looks that have no item of their own. */
const SMELT_CURRENCY = ITEM.lookSmeltCurrency;

function kindRows(kind: number): Rows {
    const reborn = (rank: number) => (rank > REBORN_RANK ? [60, 50 * (rank - REBORN_RANK), 61, 50 * (rank - REBORN_RANK)] : []);
    return {
        // ten pips share a rank's steps
        s_rank_cost: rankCosts(kind, TOP_RANK, rank => ({
            rankExp: 100 * Math.ceil(rank / 5),
            exp: 10,
            money: 100 * rank,
            item: MATERIALS[kind][rank < REBORN_RANK ? 0 : 1],
            count: Math.ceil((rank < REBORN_RANK ? rank : rank - REBORN_RANK + 1) / 3),
            level: rank <= 5 ? 1 : 2 * rank,
        })),
        s_rank_cost_attr: cardsOf(kind)
            .filter(card => !card.isSkin)
            .flatMap(card => rankAttrs(card, TOP_RANK, 8, reborn)),
        s_card_soul_cost: [0, 1].flatMap(page =>
            range(1, 10).map(soul => [
                rowId(kind, 100 * page + soul),
                soul,
                10 * soul - 9,
                1000 * soul,
                5 * soul,
                500 * (soul - 1),
                kind,
                0,
                page,
            ]),
        ),
    };
}

/** All rows that a look to put on needs to grow: it rises by further copies of what activated it. */
export function skinRows(card: Card): Rows {
    const item = card.activateItem || SMELT_CURRENCY,
        count = card.activateItem ? 1 : 10;
    const step = (rank: number) => ({ rankExp: 100, exp: 100, money: 1000 * rank, item, count: count * Math.ceil(rank / 3) });
    return {
        s_rank_cost: rankCosts(card.kind, TOP_SKIN_RANK, step, card.id),
        s_rank_cost_attr: rankAttrs(card, TOP_SKIN_RANK, card.quality),
        s_card_star_cost: starCosts(card, item, count),
    };
}

/** All rows that a face needs to grow. */
export function faceRows(card: Card): Rows {
    const step = (rank: number) => ({ rankExp: 50, exp: 10, money: 500 * rank, item: ITEM.cardMaterial45, count: rank });
    return { s_rank_cost: rankCosts(FACE, TOP_FACE_RANK, step, card.id), s_rank_cost_attr: rankAttrs(card, TOP_FACE_RANK, card.quality) };
}

const kinds = Object.keys(MATERIALS).map(Number);

export default joinRows(
    ...kinds.map(kindRows),
    ...cardsOf(...kinds, CARD_KIND.title, CARD_KIND.dress, CARD_KIND.headRing)
        .filter(card => card.isSkin)
        .map(skinRows),
    ...cardsOf(FACE).map(faceRows),
    {
        // a head rank has ten marks
        s_rank_cost: rankCosts(HEAD_TITLE, TOP_HEAD_RANK, rank => ({
            rankExp: 10,
            exp: 1,
            money: 0,
            item: rank < TOP_HEAD_RANK ? 98 : 0,
            count: Math.ceil(rank / 2),
        })),
        s_rank_cost_attr: cardsOf(HEAD_TITLE).flatMap(card => rankAttrs(card, TOP_HEAD_RANK, 10, rank => [EFFECT.speed, 2 * rank])),
    },
);
