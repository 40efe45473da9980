import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, range, shopGood, type Amount, type Rows } from '../rows';

type Gift = Amount[];

const [MONEY, GIFT_MONEY] = [101, 102];
const [WING, PET, CALL, SOUL, STONE, MAGIC_STONE, GOD_PILL, BOX, TICKET, SKILL_BOOK] = [
    32, 36, 50001, 50002, 14400000, 14400001, 90008, 8003, 127, 923,
];

/** The gifts of the surprise offers: line and step, then of others. Those about a card begin with what activates it. */
// prettier-ignore
const GIFTS: Record<number, Gift> = {
    11: [[STONE, 60], [MONEY, 100000], [SKILL_BOOK, 10]],
    12: [[TICKET, 6], [GIFT_MONEY, 500], [STONE, 100]],
    13: [[CALL, 6], [GOD_PILL, 40], [SOUL, 30], [GIFT_MONEY, 600]],
    21: [[60002, 1], [60502, 10], [CALL, 2], [GOD_PILL, 10]],
    22: [[60005, 1], [60505, 20], [CALL, 5], [GOD_PILL, 40]],
    23: [[60008, 1], [60508, 20], [CALL, 10], [SOUL, 60]],
    31: [[STONE, 40], [MONEY, 80000], [BOX, 2]],
    32: [[MAGIC_STONE, 20], [MONEY, 200000], [BOX, 4]],
    33: [[MAGIC_STONE, 40], [SKILL_BOOK, 40], [BOX, 8]],
    41: [[83000059, 40], [PET, 30]],
    42: [[83000062, 50], [PET, 80]],
    43: [[83000065, 60], [PET, 160]],
    51: [[WING, 30], [MONEY, 60000], [SKILL_BOOK, 10]],
    52: [[WING, 60], [MONEY, 150000], [SKILL_BOOK, 30]],
    53: [[WING, 120], [MONEY, 400000], [SKILL_BOOK, 60]],
    61: [[TICKET, 2], [STONE, 40], [MONEY, 60000]],
    62: [[TICKET, 6], [MAGIC_STONE, 20], [GIFT_MONEY, 300]],
    63: [[TICKET, 12], [MAGIC_STONE, 50], [GIFT_MONEY, 800]],
    71: [[84000002, 1], [WING, 20], [GIFT_MONEY, 100]],
    72: [[85000002, 1], [WING, 60], [GIFT_MONEY, 300]],
    73: [[84000003, 1], [WING, 120], [GIFT_MONEY, 600]],
    81: [[83000059, 40], [PET, 40]],
    82: [[83000062, 50], [PET, 80]],
    83: [[83000065, 60], [PET, 120]],
    // Those of a week, one item a day
    104: [[CALL, 10], [GOD_PILL, 120], [50022, 20]],
    105: [[CALL, 25], [BOX, 20], [70400000, 1]],
    // Three packages that pay at once
    151: [[TICKET, 4], [STONE, 60], [GIFT_MONEY, 200]],
    152: [[CALL, 6], [MAGIC_STONE, 20], [GIFT_MONEY, 300]],
    153: [[CALL, 12], [GOD_PILL, 80], [GIFT_MONEY, 500]],
    // What each level of a trial floor's package adds
    160: [[GOD_PILL, 20], [GIFT_MONEY, 50]],
    161: [[SOUL, 20], [GIFT_MONEY, 80]],
    162: [[CALL, 2], [GIFT_MONEY, 120]],
    163: [[GOD_PILL, 60], [GIFT_MONEY, 160]],
    164: [[CALL, 4], [SOUL, 40]],
    165: [[CALL, 8], [BOX, 5]],
    // The first day of a privilege card
    171: [[GIFT_MONEY, 100], [STONE, 20], [MONEY, 50000]],
    // Tickets that are sold to VIP levels
    172: [[ITEM.moneyExchangeTicket, 1]],
    173: [[ITEM.dartRobTicket, 1]],
    // Packages with a bonus
    101: [[STONE, 40], [MONEY, 80000], [SKILL_BOOK, 10]],
    102: [[WING, 60], [PET, 60], [GIFT_MONEY, 300]],
    103: [[CALL, 8], [GOD_PILL, 60], [GIFT_MONEY, 600]],
};

/** The tiers of the daily recharge, in three sets that take turns. */
// prettier-ignore
const TIERS: Gift[][] = [
    [[[STONE, 10], [MONEY, 30000]], [[TICKET, 2], [STONE, 40], [GIFT_MONEY, 200]], [[CALL, 4], [SOUL, 20], [GIFT_MONEY, 400]], [[CALL, 10], [GOD_PILL, 80], [BOX, 6]]],
    [[[SKILL_BOOK, 5], [MONEY, 30000]], [[PET, 40], [SKILL_BOOK, 20], [GIFT_MONEY, 200]], [[PET, 100], [MAGIC_STONE, 15], [GIFT_MONEY, 400]], [[PET, 240], [MAGIC_STONE, 40], [BOX, 6]]],
    [[[WING, 5], [MONEY, 30000]], [[WING, 40], [STONE, 40], [GIFT_MONEY, 200]], [[WING, 100], [SOUL, 20], [GIFT_MONEY, 400]], [[WING, 240], [SOUL, 80], [BOX, 6]]],
];

/** What was ever recharged: 10, 50, 100 and 200. */
// prettier-ignore
const TOTALS: [goal: number, gift: Gift][] = [
    [10, [[TICKET, 10], [GIFT_MONEY, 500], [STONE, 100]]],
    [50, [[83000064, 50], [PET, 200], [GIFT_MONEY, 1000]]],
    [100, [[60006, 1], [60506, 30], [GOD_PILL, 200], [GIFT_MONEY, 2000]]],
    [200, [[85000003, 1], [BOX, 40], [GIFT_MONEY, 4000]]],
];

/** The best of those three packages; the seven lamps, one and all of a round; the eight days' recharge, a day each and all. */
// prettier-ignore
const NAMED: Record<number, Gift> = {
    1760300: [[60504, 10], [TICKET, 20], [BOX, 5]],
    1760301: [[60506, 20], [CALL, 20], [BOX, 10]],
    1760302: [[60508, 30], [CALL, 50], [BOX, 20]],
    2810017: [[GIFT_MONEY, 60], [STONE, 10], [MONEY, 30000]],
    ...Object.fromEntries(range(1, 7).map((round): [number, Gift] => [2810017 + round, [[CALL, 6 + round], [BOX, 2 + round], [GIFT_MONEY, 500 + 100 * round]]])),
    650000: [[TICKET, 2], [STONE, 30], [GIFT_MONEY, 100]],
    650001: [[WING, 20], [STONE, 30], [GIFT_MONEY, 100]],
    650002: [[PET, 30], [SKILL_BOOK, 10], [GIFT_MONEY, 100]],
    650003: [[CALL, 5], [SOUL, 20], [GIFT_MONEY, 400]],
    650004: [[PET, 100], [MAGIC_STONE, 20], [GIFT_MONEY, 400]],
    650005: [[CALL, 10], [GOD_PILL, 60], [GIFT_MONEY, 800]],
    650006: [[WING, 200], [MAGIC_STONE, 50], [GIFT_MONEY, 800]],
    650007: [[60006, 1], [60506, 30], [CALL, 20], [GIFT_MONEY, 1600]],
    650008: [[83000064, 50], [CALL, 20], [BOX, 20], [GIFT_MONEY, 2000]],
};

/** Once: the artifact privilege. */
const ARTIFACT: Gift = [
    [70400000, 1],
    [MAGIC_STONE, 60],
    [GIFT_MONEY, 600],
];
/** Privilege cards, whose first day brings a gift. */
const CARDS = [1, 4, 101, 102, 103, 104, 105];

/** Packages for the training of a wing, mount, god weapon or talisman, at three of its ranks: the material of its kind at half price. */
const TRAININGS = [4, 5, 6, 7].flatMap((kind, i) =>
    [1, 2, 3].map(step => ({ kind, step, material: WING + i, gift: 7242180 + 3 * i + step - 1 })),
);

export default {
    s_card_train_activity: TRAININGS.map(({ kind, step, gift }, i) => [i + 1, kind, 5 * step, gift, 180 * step]),
    s_achieve: [
        ...TOTALS.map(([goal], i) =>
            goalRow(63, 1001 + i, { AchieveType: 120089, GoalVal: goal, GiftID: 7242131 + i, DescInfoID: 900631001 }),
        ),
        ...CARDS.map((card, i) =>
            goalRow(63, 1021 + i, { AchieveType: 143000 + card, GoalVal: 1, GiftID: 7242171, DescInfoID: 900631021 }),
        ),
        goalRow(63, 1011, { AchieveType: 160223, GoalVal: 1, GiftID: 7242141 }),
    ],
    // Each week for VIP levels
    s_shop: [
        shopGood(56001, '召喚令', 1103, 5, [[ITEM.premiumMoney, 250]], { oldPrice: 280 }),
        shopGood(56002, '強化石×10', 1101, 20, [[ITEM.premiumMoney, 15]], { oldPrice: 20 }),
        shopGood(56003, '重生石', 1139, 3, [[ITEM.premiumMoney, 60]], { oldPrice: 80 }),
        // Only from VIP 1 on can these pay for something.
        shopGood(56004, '點金券', 7242172, 35, [[GIFT_MONEY, 40]], { vip: 1 }),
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
        ...TRAININGS.flatMap(({ step, material, gift }) => giftRows(gift, [material, 90 * step], [MONEY, 50000 * step])),
        ...Object.entries(NAMED).flatMap(([id, gift]) => giftRows(Number(id), ...gift)),
    ],
} satisfies Rows;
