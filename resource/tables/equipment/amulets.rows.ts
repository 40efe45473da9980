import { range, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const FIRST = 120000000;
const QUALITIES = [4, 6, 7, 8, 9];
const SKILL_TYPES = [2201, 2202, 2203, 2204, 2205, 2206, 4700, 4701, 4702, 4703, 4713];
/** From this star on a failure may cost a star. */
const RISKY = 6;

const numbered = (first: number, rows: unknown[][]) => rows.map((row, i) => [first + i, ...row]);

const starUps = (type: number, top: number, stones: number) =>
    range(0, top - 1).map(star => ({
        typeId: type,
        starLev: star,
        selfNum: star < 3 ? 1 : star < 10 ? 2 : 3,
        costType1: ITEM.recastStone,
        costNum1: stones * (star + 1),
        costType2: ITEM.money,
        costNum2: 5000 * (star + 1),
        sucRate: Math.max(3000, 10000 - 600 * star),
        falRat: star < RISKY ? 0 : 3000,
    }));

export default {
    s_amulet_compose: [...starUps(ITEM.amulet, 10, 2), ...starUps(ITEM.starAmulet, 20, 5)].map((row, i) => ({ id: i + 1, ...row })),
    s_amulet_random_skill: numbered(
        1,
        QUALITIES.flatMap((_, i) => SKILL_TYPES.map(type => [FIRST + i, 4, 1000 * type + 1, 1000])),
    ),
    s_amulet_recast: QUALITIES.map((quality, i) => ({
        id: i + 1,
        amulet_type: 1,
        quality,
        cost_item2: i < 2 ? ITEM.amuletMaterialA : ITEM.amuletMaterialB,
        cost_num2: 2 + i,
        cost_item3: ITEM.money,
        cost_num3: 5000 * (i + 1),
        dismantle_cost_item1: ITEM.money,
        dismantle_cost_num1: 20000,
    })),
    s_amulet_master: numbered(
        101,
        [
            [2201, 2204],
            [2202, 2203],
            [2205, 2206],
        ].flatMap((types, i) => [15, 20].map((star, step) => [i + 1, star, ...types.map(type => 1000 * type + 4 + step), 2206001])),
    ),
    s_card_score: numbered(
        151000,
        SKILL_TYPES.flatMap(type => range(1, 5).map(level => [1, 1000 * type + level, 40 * level])),
    ),
    // What pairing two amulets costs, by their quality.
    s_common: numbered(
        151000,
        QUALITIES.map(quality => [5, quality, 2000 * quality]),
    ),
} satisfies Rows;
