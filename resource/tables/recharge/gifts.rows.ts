import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, range, shopGood, type Amount, type Rows } from '../rows';

type Gift = Amount[];

/** The gifts of the surprise offers: line and step, then of others. Those about a card begin with what activates it. */
// prettier-ignore
const GIFTS: Record<number, Gift> = {
    11: [[ITEM.enhanceStone, 60], [ITEM.money, 100000], [ITEM.roleSkillBook, 10]],
    12: [[ITEM.recruitTicket, 6], [ITEM.giftMoney, 500], [ITEM.enhanceStone, 100]],
    13: [[ITEM.callItem, 6], [ITEM.highGodPill, 40], [ITEM.godMercenaryDrug, 30], [ITEM.giftMoney, 600]],
    21: [[60002, 1], [60502, 10], [ITEM.callItem, 2], [ITEM.highGodPill, 10]],
    22: [[60005, 1], [60505, 20], [ITEM.callItem, 5], [ITEM.highGodPill, 40]],
    23: [[60008, 1], [60508, 20], [ITEM.callItem, 10], [ITEM.godMercenaryDrug, 60]],
    31: [[ITEM.enhanceStone, 40], [ITEM.money, 80000], [ITEM.materialBox, 2]],
    32: [[ITEM.magicStone, 20], [ITEM.money, 200000], [ITEM.materialBox, 4]],
    33: [[ITEM.magicStone, 40], [ITEM.roleSkillBook, 40], [ITEM.materialBox, 8]],
    41: [[83000059, 40], [ITEM.petRankItem, 30]],
    42: [[83000062, 50], [ITEM.petRankItem, 80]],
    43: [[83000065, 60], [ITEM.petRankItem, 160]],
    51: [[ITEM.wingRankItem, 30], [ITEM.money, 60000], [ITEM.roleSkillBook, 10]],
    52: [[ITEM.wingRankItem, 60], [ITEM.money, 150000], [ITEM.roleSkillBook, 30]],
    53: [[ITEM.wingRankItem, 120], [ITEM.money, 400000], [ITEM.roleSkillBook, 60]],
    61: [[ITEM.recruitTicket, 2], [ITEM.enhanceStone, 40], [ITEM.money, 60000]],
    62: [[ITEM.recruitTicket, 6], [ITEM.magicStone, 20], [ITEM.giftMoney, 300]],
    63: [[ITEM.recruitTicket, 12], [ITEM.magicStone, 50], [ITEM.giftMoney, 800]],
    71: [[84000002, 1], [ITEM.wingRankItem, 20], [ITEM.giftMoney, 100]],
    72: [[85000002, 1], [ITEM.wingRankItem, 60], [ITEM.giftMoney, 300]],
    73: [[84000003, 1], [ITEM.wingRankItem, 120], [ITEM.giftMoney, 600]],
    81: [[83000059, 40], [ITEM.petRankItem, 40]],
    82: [[83000062, 50], [ITEM.petRankItem, 80]],
    83: [[83000065, 60], [ITEM.petRankItem, 120]],
    // Those of a week, one item a day
    104: [[ITEM.callItem, 10], [ITEM.highGodPill, 120], [50022, 20]],
    105: [[ITEM.callItem, 25], [ITEM.materialBox, 20], [ITEM.firstRechargeShowItem, 1]],
    // Three packages that pay at once
    151: [[ITEM.recruitTicket, 4], [ITEM.enhanceStone, 60], [ITEM.giftMoney, 200]],
    152: [[ITEM.callItem, 6], [ITEM.magicStone, 20], [ITEM.giftMoney, 300]],
    153: [[ITEM.callItem, 12], [ITEM.highGodPill, 80], [ITEM.giftMoney, 500]],
    // What each level of a trial floor's package adds
    160: [[ITEM.highGodPill, 20], [ITEM.giftMoney, 50]],
    161: [[ITEM.godMercenaryDrug, 100], [ITEM.giftMoney, 80]],
    162: [[ITEM.callItem, 2], [ITEM.giftMoney, 120]],
    163: [[ITEM.highGodPill, 60], [ITEM.giftMoney, 160]],
    164: [[ITEM.callItem, 4], [ITEM.godMercenaryDrug, 40]],
    165: [[ITEM.callItem, 8], [ITEM.materialBox, 5]],
    // The first day of a privilege card
    171: [[ITEM.giftMoney, 100], [ITEM.enhanceStone, 20], [ITEM.money, 50000]],
    // Tickets that are sold to VIP levels
    172: [[ITEM.moneyExchangeTicket, 1]],
    173: [[ITEM.dartRobTicket, 1]],
    // Packages with a bonus
    101: [[ITEM.enhanceStone, 40], [ITEM.money, 80000], [ITEM.roleSkillBook, 10]],
    102: [[ITEM.wingRankItem, 60], [ITEM.petRankItem, 60], [ITEM.giftMoney, 300]],
    103: [[ITEM.callItem, 8], [ITEM.highGodPill, 60], [ITEM.giftMoney, 600]],
};

/** The tiers of the daily recharge, in three sets that take turns. */
// prettier-ignore
const TIERS: Gift[][] = [
    [[[ITEM.enhanceStone, 10], [ITEM.money, 30000]], [[ITEM.recruitTicket, 2], [ITEM.enhanceStone, 40], [ITEM.giftMoney, 200]], [[ITEM.callItem, 4], [ITEM.godMercenaryDrug, 20], [ITEM.giftMoney, 400]], [[ITEM.callItem, 10], [ITEM.highGodPill, 80], [ITEM.materialBox, 6]]],
    [[[ITEM.roleSkillBook, 5], [ITEM.money, 30000]], [[ITEM.petRankItem, 40], [ITEM.roleSkillBook, 20], [ITEM.giftMoney, 200]], [[ITEM.petRankItem, 100], [ITEM.magicStone, 15], [ITEM.giftMoney, 400]], [[ITEM.petRankItem, 240], [ITEM.magicStone, 40], [ITEM.materialBox, 6]]],
    [[[ITEM.wingRankItem, 5], [ITEM.money, 30000]], [[ITEM.wingRankItem, 40], [ITEM.enhanceStone, 40], [ITEM.giftMoney, 200]], [[ITEM.wingRankItem, 100], [ITEM.godMercenaryDrug, 20], [ITEM.giftMoney, 400]], [[ITEM.wingRankItem, 240], [ITEM.godMercenaryDrug, 80], [ITEM.materialBox, 6]]],
];

/** What was ever recharged: 10, 50, 100 and 200. */
// prettier-ignore
const TOTALS: [goal: number, gift: Gift][] = [
    [10, [[ITEM.recruitTicket, 10], [ITEM.giftMoney, 500], [ITEM.enhanceStone, 100]]],
    [50, [[83000064, 50], [ITEM.petRankItem, 200], [ITEM.giftMoney, 1000]]],
    [100, [[60006, 1], [60506, 30], [ITEM.highGodPill, 200], [ITEM.giftMoney, 2000]]],
    [200, [[85000003, 1], [ITEM.materialBox, 40], [ITEM.giftMoney, 4000]]],
];

/** The best of those three packages; the seven lamps, one and all of a round; the eight days' recharge, a day each and all. */
// prettier-ignore
const NAMED: Record<number, Gift> = {
    1760300: [[60504, 10], [ITEM.recruitTicket, 20], [ITEM.materialBox, 5]],
    1760301: [[60506, 20], [ITEM.callItem, 20], [ITEM.materialBox, 10]],
    1760302: [[60508, 30], [ITEM.callItem, 50], [ITEM.materialBox, 20]],
    2810017: [[ITEM.giftMoney, 60], [ITEM.enhanceStone, 10], [ITEM.money, 30000]],
    ...Object.fromEntries(range(1, 7).map((round): [number, Gift] => [2810017 + round, [[ITEM.callItem, 6 + round], [ITEM.materialBox, 2 + round], [ITEM.giftMoney, 500 + 100 * round]]])),
    650000: [[ITEM.recruitTicket, 2], [ITEM.enhanceStone, 30], [ITEM.giftMoney, 100]],
    650001: [[ITEM.wingRankItem, 20], [ITEM.enhanceStone, 30], [ITEM.giftMoney, 100]],
    650002: [[ITEM.petRankItem, 30], [ITEM.roleSkillBook, 10], [ITEM.giftMoney, 100]],
    650003: [[ITEM.callItem, 5], [ITEM.godMercenaryDrug, 20], [ITEM.giftMoney, 400]],
    650004: [[ITEM.petRankItem, 100], [ITEM.magicStone, 20], [ITEM.giftMoney, 400]],
    650005: [[ITEM.callItem, 10], [ITEM.highGodPill, 60], [ITEM.giftMoney, 800]],
    650006: [[ITEM.wingRankItem, 200], [ITEM.magicStone, 50], [ITEM.giftMoney, 800]],
    650007: [[60007, 1], [60507, 30], [ITEM.callItem, 20], [ITEM.giftMoney, 1600]],
    650008: [[83000064, 50], [ITEM.callItem, 20], [ITEM.materialBox, 20], [ITEM.giftMoney, 2000]],
};

/** Once: the artifact privilege. */
const ARTIFACT: Gift = [
    [ITEM.firstRechargeShowItem, 1],
    [ITEM.magicStone, 60],
    [ITEM.giftMoney, 600],
];
/** Privilege cards, whose first day brings a gift. */
const CARDS = [1, 4, 101, 102, 103, 104, 105];

/** Packages for the training of a wing, mount, god weapon or talisman, at three of its ranks: the material of its kind at half price. */
const TRAININGS = [4, 5, 6, 7].flatMap((kind, i) =>
    [1, 2, 3].map(step => ({ kind, step, material: ITEM.wingRankItem + i, gift: 7242180 + 3 * i + step - 1 })),
);

export default {
    s_card_train_activity: TRAININGS.map(({ kind, step, gift }, i) => [i + 1, kind, 5 * step, gift, 180 * step]),
    s_achieve: [
        ...TOTALS.map(([goal], i) =>
            goalRow(GOAL_CATEGORY.recharge, 1001 + i, {
                AchieveType: GOAL.recharged,
                GoalVal: goal,
                GiftID: 7242131 + i,
                DescInfoID: 900631001,
            }),
        ),
        ...CARDS.map((card, i) =>
            goalRow(GOAL_CATEGORY.recharge, 1021 + i, {
                AchieveType: GOAL.firstPrivilegeDay + card,
                GoalVal: 1,
                GiftID: 7242171,
                DescInfoID: 900631021,
            }),
        ),
        goalRow(GOAL_CATEGORY.recharge, 1011, { AchieveType: GOAL.artifactPrivilege, GoalVal: 1, GiftID: 7242141 }),
    ],
    // Each week for VIP levels
    s_shop: [
        shopGood(56001, '召喚令', 1103, 5, [[ITEM.premiumMoney, 250]], { oldPrice: 280 }),
        shopGood(56002, '強化石×10', 1101, 20, [[ITEM.premiumMoney, 15]], { oldPrice: 20 }),
        shopGood(56003, '重生石', 1139, 3, [[ITEM.premiumMoney, 60]], { oldPrice: 80 }),
        // Only from VIP 1 on can these pay for something.
        shopGood(56004, '點金券', 7242172, 35, [[ITEM.giftMoney, 40]], { vip: 1 }),
        shopGood(56005, '劫鏢令', 7242173, 35, [[ITEM.premiumMoney, 20]], { vip: 1, level: 65 }),
    ],
    // Costumes on show
    s_suit_type: [
        [10, '月華盛裝', 9000003, 4000003, 5000003, 6000003, 0],
        [16, '赤霞盛裝', 9000002, 4000002, 5000002, 6000002, 0],
    ],
    s_gift: [
        ...Object.entries(GIFTS).flatMap(([id, gift]) => giftRows(7242000 + Number(id), ...gift)),
        ...TIERS.flatMap((tiers, set) => tiers.flatMap((gift, tier) => giftRows(7242111 + 4 * set + tier, ...gift))),
        ...TOTALS.flatMap(([, gift], i) => giftRows(7242131 + i, ...gift)),
        ...giftRows(7242141, ...ARTIFACT),
        ...TRAININGS.flatMap(({ step, material, gift }) => giftRows(gift, [material, 90 * step], [ITEM.money, 50000 * step])),
        ...Object.entries(NAMED).flatMap(([id, gift]) => giftRows(Number(id), ...gift)),
    ],
} satisfies Rows;
