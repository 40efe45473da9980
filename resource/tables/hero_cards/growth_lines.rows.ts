import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';
import { absorbed, cardsOf, mainAttrs, pairs, rowId } from '../growth';
import { giftRows, goalRow, itemRow, range, type Rows } from '../rows';

/** Each line's rank material, its pill, and the jump to its page. */
const LINES: [kind: number, material: number, pill: number, jump: number][] = [
    [CARD_KIND.wing, ITEM.wingRankItem, 2201, JUMP.wing],
    [CARD_KIND.mount, ITEM.mountRankItem, 2202, JUMP.mount],
    [CARD_KIND.weapon, ITEM.weaponRankItem, 2203, JUMP.godWeapon],
    [CARD_KIND.talisman, ITEM.talismanRankItem, 2204, JUMP.talisman],
    [CARD_KIND.formation, ITEM.formationRankItem, 2205, JUMP.formation],
    [CARD_KIND.state, ITEM.stateRankItem, 2205, JUMP.state],
    [CARD_KIND.beast, ITEM.beastRankItem, 2205, JUMP.beast],
    [CARD_KIND.lineage, ITEM.lineageRankItem, 2205, JUMP.lineage],
    [CARD_KIND.maid, ITEM.maidRankItem, 2206, JUMP.maid],
    [CARD_KIND.warBook, ITEM.warBookRankItem, 2206, JUMP.warBook],
    [CARD_KIND.godSpear, ITEM.godSpearRankItem, 2206, JUMP.godSpear],
    [CARD_KIND.specialArmour, ITEM.specialArmourRankItem, 2206, JUMP.specialArmour],
    [CARD_KIND.ring, ITEM.ringRankItem, 2206, JUMP.weddingRing],
];
/** From a rank on, up to so many steps. */
const PILL_TIERS = [
    [1, 20],
    [8, 50],
    [16, 100],
];
const TOP_BEAD = 8;
/** What a rank brings, beside a hundred times as much of the common money: bound premium money, and the line's rank material. */
const REWARDED_RANKS = [
    [3, 500, 20],
    [5, 700, 40],
    [8, 1000, 70],
    [10, 1300, 100],
];
const FIRST_GIFT = 7122001;

const pill = (id: number, name: string, lines: string) =>
    itemRow(id, name, 4, 40, `供${lines}服用，永久增加屬性。`, { emoney_price: 15, emoney_type: ITEM.premiumMoney });

export default {
    s_item_type: [pill(2205, '通靈丹', '法印、戰旗、靈甲與天書'), pill(2206, '瑤華丹', '玄女、琴靈、舞姬、侍劍與婚戒')],
    s_train_card_cost: LINES.flatMap(([kind, , item], line) =>
        PILL_TIERS.map(([rank, steps], tier) => [3 * line + tier + 1, kind, rank, steps, item, tier + 1]),
    ),
    s_train_card_attr: [
        ...range(2201, 2206).map(item => [item, ...pairs(4, mainAttrs(3)), '永久增加攻擊、防禦與生命。']),
        ...cardsOf(CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman, CARD_KIND.dress, CARD_KIND.maid).flatMap(
            absorbed,
        ),
    ],
    s_card_soul_bead: LINES.flatMap(([kind, material]) =>
        range(1, TOP_BEAD).map(level => [kind, level, 5 * level, material, 10 * level, ...pairs(7, mainAttrs(8 * level)), 100 * level]),
    ),
    s_card_skill_cost: LINES.flatMap(([kind]) =>
        range(0, 5).map(level => [rowId(kind, level), kind, level, ITEM.skillEssence, 5 * level + 5, 4 * level]),
    ),
    s_achieve_op: LINES.map(([kind, , , jump]) => [GOAL.lineRanks + kind, jump, 0, 0, 0]),
    s_achieve: LINES.flatMap(([kind], line) =>
        REWARDED_RANKS.map(([rank], i) => {
            const n = 4 * line + i;
            return goalRow(GOAL_CATEGORY.ranks, n + 1, { AchieveType: GOAL.lineRanks + kind, GoalVal: rank, GiftID: FIRST_GIFT + n });
        }),
    ),
    s_gift: LINES.flatMap(([, material], line) =>
        REWARDED_RANKS.flatMap(([, money, materials], i) =>
            giftRows(FIRST_GIFT + 4 * line + i, [ITEM.giftMoney, money], [ITEM.money, 100 * money], [material, materials]),
        ),
    ),
    s_item_spllit: cardsOf(CARD_KIND.godMercenary)
        .filter(card => card.activateItem)
        .map(card => [card.activateItem, 1162]),
} satisfies Rows;
