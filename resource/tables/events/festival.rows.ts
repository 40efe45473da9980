// The festival: its gifts, shops, ranking and the packages of its daily recharge.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, itemRow, range, rankAwards, salePackage, shopGood, type Rows } from '../rows';

const [PEACH, LOTUS, CHRYSANTHEMUM, PLUM, LANTERN, BELL] = [14500002, 14500003, 14500004, 14500006, 14500007, 14500008];
const PRESENT_GIFT = 7262042;
const EGG_GIFT = 7262043,
    EGG_GOOD_GIFT = 7262044;

/** Chips that only the festival has. */
const CHIP_NAMES: Record<number, string> = {
    3000007: '羽翼·春芽',
    3000008: '羽翼·暮光',
    3000009: '羽翼·瑞雪',
    3001006: '坐騎·祥雲',
    3001007: '坐騎·流雲',
    3001008: '坐騎·夜影',
    3001009: '坐騎·麒麟',
    3002007: '神武·星火',
    3002008: '神武·霞光',
    3002009: '神武·煙花',
    3003006: '法寶·花燈',
    3003007: '法寶·河燈',
    3003008: '法寶·金月',
    3003009: '法寶·玉兔',
};
const CHIPS = [
    ...[3000009, 3001006, 3001009, 3002009, 3003006, 3003009],
    ...[3000007, 3000008, 3001007, 3001008, 3002007, 3002008, 3003007, 3003008],
];
/** A good of ten chips. */
const tenOf = (chip: number) => `${CHIP_NAMES[chip]}×10`;

/** What the chips become, by their kind: a look to put on, and a rarer one. */
const LOOKS: [chip: number, gift: number][] = [
    [3000009, 7262031],
    [3001009, 7262032],
    [3002009, 7262033],
    [3003009, 7262034],
    [3000008, 7262035],
    [3001008, 7262036],
    [3002008, 7262037],
    [3003008, 7262038],
];
/** All others are changed for those of the looks, two for one. */
const CHANGED: [chip: number, into: number][] = [
    [3000007, 3000008],
    [3001007, 3001008],
    [3002007, 3002008],
    [3003007, 3003008],
    [3001006, 3001009],
    [3003006, 3003009],
];
function useOf(chip: number): string {
    const into = CHANGED.find(([from]) => from === chip)?.[1];
    return into ? `每20個可換10個${CHIP_NAMES[into]}` : '可以換取外觀';
}
const chipsGift = (chip: number) => 7262061 + CHIPS.indexOf(chip);

const PLACES: [last: number, gift: number, least: number][] = [
    [1, 7262051, 80],
    [3, 7262052, 50],
    [10, 7262053, 30],
    [20, 7262054, 20],
    [100, 7262055, 10],
];

export default {
    s_item_type: CHIPS.map(item =>
        itemRow(item, CHIP_NAMES[item], 5, 50, `慶典限定的外觀碎片，在「珍品兌換」${useOf(item)}。`, { package_type: 15 }),
    ),
    s_gift: [
        // Grand prizes of the draw, one a day
        ...CHIPS.slice(0, 7).flatMap((chip, i) => giftRows(7262001 + i, [chip, 300])),
        // Goods
        ...giftRows(7262011, [ITEM.festivalTicket, 1]),
        ...giftRows(7262012, [ITEM.festivalPoints, 50]),
        ...giftRows(7262013, [ITEM.festivalRareCurrency, 5]),
        ...CHIPS.flatMap(chip => giftRows(chipsGift(chip), [chip, 10])),
        ...[84000002, 85000002, 86000002, 87000002, 84000003, 85000003, 86000003, 87000003].flatMap((look, i) =>
            giftRows(7262031 + i, [look, 1]),
        ),
        // The small present of the draw
        ...giftRows(PRESENT_GIFT, [ITEM.festivalPoints, 5], [ITEM.giftMoney, 10], [ITEM.enhanceStone, 5]),
        // For those who have pets of light
        ...giftRows(EGG_GIFT, [ITEM.petRankItem, 100]),
        ...giftRows(EGG_GOOD_GIFT, [ITEM.lightPetGood, 1]),
        // Ranking
        ...PLACES.flatMap(([, id], i) =>
            giftRows(id, [ITEM.festivalRareCurrency, 50 - 10 * i], [ITEM.callItem, 5 - i], [ITEM.giftMoney, 500 - 100 * i]),
        ),
        // The daily gift
        ...giftRows(7262041, [ITEM.festivalTicket, 1], [ITEM.festivalPoints, 20], [ITEM.giftMoney, 30]),
    ],
    s_item_use_cost: [
        { itemType: ITEM.festivalPrize, pkgID: PRESENT_GIFT, defaultOpenNum: 1 },
        { itemType: ITEM.lightPetGood, pkgID: EGG_GIFT, defaultOpenNum: 1 },
    ],
    s_achieve: [
        goalRow(GOAL_CATEGORY.dailyGifts, 1051, { AchieveType: GOAL.festivalGift, GoalVal: 1, GiftID: 7262041, DescInfoID: 900581001 }),
    ],
    s_rmbpackage_lev: [salePackage(26001, 99, '慶典小禮包'), salePackage(26002, 499, '慶典中禮包'), salePackage(26003, 999, '慶典大禮包')],
    s_pk_daypos_award: range(0, 1).flatMap(set => rankAwards(RANK_TYPE.festivalDraws, PLACES, set)),
    s_shop: [
        // Collected things
        shopGood(167001, '慶典抽獎券', 7262011, 10, [
            [PEACH, 3],
            [LOTUS, 3],
        ]),
        shopGood(167002, '慶典代幣×50', 7262012, 10, [[CHRYSANTHEMUM, 5]]),
        shopGood(167003, '慶典金券×5', 7262013, 5, [
            [PEACH, 5],
            [LOTUS, 5],
            [CHRYSANTHEMUM, 5],
        ]),
        shopGood(167004, '強化石×10', 1101, 0, [[PEACH, 2]]),
        shopGood(167005, '召喚令', 1103, 5, [
            [PLUM, 3],
            [LANTERN, 1],
        ]),
        // These goods have the names of what they give.
        ...LOOKS.map(([chip, id], i) =>
            shopGood(169001 + i, '', id, 1, [
                [chip, 500],
                [BELL, 20],
                [LANTERN, 20],
            ]),
        ),
        shopGood(169009, '慶典抽獎券', 7262011, 5, [[BELL, 3]]),
        ...CHANGED.map(([chip, into], i) => shopGood(169010 + i, tenOf(into), chipsGift(into), 0, [[chip, 20]])),
        // Coins, by level of the goods
        shopGood(168001, '強化石×10', 1101, 20, [[ITEM.festivalPoints, 20]]),
        shopGood(168002, '魔階石×5', 1102, 10, [[ITEM.festivalPoints, 40]]),
        shopGood(168003, '金幣寶箱', 1104, 10, [[ITEM.festivalPoints, 30]]),
        shopGood(168004, '材料寶箱', 1105, 10, [[ITEM.festivalPoints, 50]], { level: 2 }),
        shopGood(168005, '高級神將丹×5', 1106, 5, [[ITEM.festivalPoints, 90]], { level: 2 }),
        shopGood(168006, '召喚令', 1103, 5, [[ITEM.festivalPoints, 280]], { level: 3 }),
        shopGood(168007, '慶典抽獎券', 7262011, 5, [[ITEM.festivalPoints, 100]], { level: 3 }),
        ...CHIPS.slice(0, 4).map((chip, i) =>
            shopGood(
                170001 + i,
                tenOf(chip),
                chipsGift(chip),
                10,
                [
                    [ITEM.festivalPoints, 60],
                    [ITEM.festivalRareCurrency, 2],
                ],
                { level: 4 },
            ),
        ),
        shopGood(
            170005,
            '召喚令',
            1103,
            5,
            [
                [ITEM.festivalPoints, 200],
                [ITEM.festivalRareCurrency, 5],
            ],
            { level: 4 },
        ),
        // The sale of the second festival
        shopGood(171001, '慶典抽獎券', 7262011, 5, [[ITEM.festivalPoints, 60]], { oldPrice: 100 }),
        shopGood(171002, '召喚令', 1103, 5, [[ITEM.festivalPoints, 180]], { oldPrice: 280 }),
        shopGood(171003, '金幣寶箱', 1104, 10, [[ITEM.festivalPoints, 15]], { oldPrice: 30 }),
        ...CHIPS.slice(4).map((chip, i) =>
            shopGood(171005 + i, tenOf(chip), chipsGift(chip), 10, [[ITEM.festivalRareCurrency, 5]], { oldPrice: 10 }),
        ),
        shopGood(171004, '聖光寵物蛋', EGG_GOOD_GIFT, 5, [[ITEM.festivalPoints, 100]], { oldPrice: 200 }),
    ],
} satisfies Rows;
