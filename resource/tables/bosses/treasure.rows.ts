// The treasure map: its grounds and guards by the player's level, what the maps bring, and the pieces of the rare one.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { powerOfLevel } from '../growth';
import { giftRows, itemRow, recipeRow, type Amount, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const TYPE = { ground: ACT_TYPE.treasureMap, guard: ACT_TYPE.treasureTask };
const GROUND = 9011,
    ARENA = 31;
const LEVELS = [1, 31, 61, 91];
const GROUNDS = ['藏寶荒島', '藏寶沙洲', '藏寶雪原', '藏寶火山'],
    GUARDS = ['護寶傀儡', '護寶石衛', '護寶冰靈', '護寶炎魔'];
const FIRST_FIGURE = 7003;
/** A guard has this part of the usual power at the first level of his ground: newcomers to it have no more. */
const STRENGTH = 0.4;
const GUARD_GIFT = 7240100;

/** The pieces of the rare map, by quarter. */
const PIECES = ['東', '南', '西', '北'];
const FIRST_PIECE = 77001011,
    NEEDED = 2,
    PIECE_PRICE = 20;
const RARE_MAP_TAB = 20;

/** What a map may bring, and how often among a hundred. From level 110 on it brings more. The auction takes the pets' skill books. */
const PRIZES: [...Amount, rate: number][] = [
    [ITEM.enhanceStone, 4, 10],
    [ITEM.magicStone, 2, 14],
    [ITEM.godStarStone, 1, 10],
    [ITEM.soulPosOpenCostItem, 1, 10],
    [ITEM.godMercenaryDrug, 3, 10],
    [ITEM.petRankItem, 3, 10],
    [ITEM.roleSkillBook, 2, 4],
    [ITEM.callItem, 1, 4],
    [ITEM.recruitTicket, 1, 3],
    [ITEM.firstAmulet, 1, 7],
    [ITEM.luckyBoxKeyA, 1, 4],
    [ITEM.luckyBoxKeyB, 1, 2],
    [62003001, 1, 8],
    [61001001, 1, 4],
];
const BANDS = [
    [1, 1],
    [110, 2],
];
const MAPS = [
    [ITEM.treasureMap, 1],
    [ITEM.rareTreasureMap, 2],
];

export default {
    s_map: [
        ...GROUNDS.map((name, i) => ({
            id: 100000 * TYPE.ground + i + 1,
            ownName: name,
            needlev: LEVELS[i],
            activity_type: TYPE.ground,
            tmx_id: GROUND,
        })),
        ...GUARDS.map((name, i) => ({
            id: 100000 * TYPE.guard + i + 1,
            ownName: name,
            battle_power: Math.round(powerOfLevel(LEVELS[i]) * STRENGTH),
            needlev: LEVELS[i],
            boss_gift: GUARD_GIFT + i,
            boss_show_gift: GUARD_GIFT + i,
            sweep_gift: GUARD_GIFT + i,
            activity_type: TYPE.guard,
            tmx_id: ARENA,
            boss_show_id: FIRST_FIGURE + 4 * i,
        })),
    ],
    s_gift: GUARDS.flatMap((_, i) =>
        giftRows(
            GUARD_GIFT + i,
            [FIRST_PIECE + i, 1],
            [ITEM.treasureMap, 1],
            [ITEM.luckyBoxKeyA, 2],
            [FIRST_PIECE + ((i + 1) % PIECES.length), 1],
        ),
    ),
    s_treasure_map_award: MAPS.flatMap(([item, worth], m) =>
        BANDS.flatMap(([level, more], b) =>
            PRIZES.map(([prize, count, rate], i) => [100 * (2 * m + b) + i + 1, item, i + 1, prize, count * worth * more, rate, level]),
        ),
    ),
    s_item_type: PIECES.map((quarter, i) =>
        itemRow(FIRST_PIECE + i, `藏圖·${quarter}片`, 4, 10, '四方殘片各集齊兩片，可以合成珍稀藏寶圖。', {
            emoney_price: PIECE_PRICE,
            emoney_type: ITEM.premiumMoney,
        }),
    ),
    s_item_create: [
        recipeRow(
            ITEM.rareTreasureMap,
            RARE_MAP_TAB,
            1,
            PIECES.map((_, i) => [FIRST_PIECE + i, NEEDED]),
        ),
    ],
} satisfies Rows;
