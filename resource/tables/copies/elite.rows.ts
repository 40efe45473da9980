// The elite copy: floors for experience teams, ten to a chapter, each with a goal of its own.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { giftRows, goalRow, range, type Amount, type Rows } from '../rows';
import { powerOfLevel } from '../growth';
import { ITEM } from '../../../game/constants/itemTypes';

const CHAPTERS: [name: string, boss: string][] = [
    ['幽林試煉', '林中巨影'],
    ['荒原試煉', '荒原之王'],
    ['古陵試煉', '守陵將軍'],
    ['霜海試煉', '冰淵女帝'],
    ['赤焰試煉', '熔心魔君'],
    ['天闕試煉', '星穹守護者'],
];
const FLOORS = 10;
const FIRST_MAP = 8700000,
    FIRST_GIFT = 7192000,
    SHOW_GIFT = 2559999;
const GOAL_TEXT = 901630001;
const GOD_CHIP = 60501;
const levelAt = (n: number) => 60 + 2 * n;
const powerAt = (n: number) => Math.round((powerOfLevel(levelAt(n)) * 1.7) / 1000) * 1000;

const floors = range(0, CHAPTERS.length * FLOORS - 1);

export default {
    s_map_induck: CHAPTERS.map(([name, boss], i) => [i + 1, name, boss, FIRST_MAP + FLOORS * i, FIRST_MAP + FLOORS * (i + 1) - 1]),
    s_map: floors.map(n => {
        const award = FIRST_GIFT + 2 * n;
        return {
            id: FIRST_MAP + n,
            ownName: `第${n + 1}層`,
            battle_power: powerAt(n),
            needlev: levelAt(n),
            boss_gift: award,
            activity_type: ACT_TYPE.eliteCopy,
            tmx_id: 27 + (Math.floor(n / FLOORS) % 5),
            boss_show_gift: award,
            boss_show_id: bossFigure(n),
            chapter: 1 + Math.floor(n / FLOORS),
        };
    }),
    s_achieve: floors.map(n =>
        goalRow(GOAL_CATEGORY.eliteCopies, n + 1, {
            AchieveType: GOAL.eliteFloors,
            GoalVal: FIRST_MAP + n,
            GiftID: FIRST_GIFT + 2 * n + 1,
            DescInfoID: GOAL_TEXT,
        }),
    ),
    s_gift: [
        ...floors.flatMap(n => [
            ...giftRows(FIRST_GIFT + 2 * n, [ITEM.money, 20000 + 2000 * n], [ITEM.enhanceStone, 10 + n], [ITEM.exp, 10000 + 1000 * n]),
            ...giftRows(
                FIRST_GIFT + 2 * n + 1,
                [ITEM.giftMoney, 50 + 5 * n],
                [GOD_CHIP + (n % 8), 2 + Math.floor(n / 10)],
                ...((n % 5 === 4 ? [[ITEM.firstJewelPackage, 2]] : []) as Amount[]),
            ),
        ]),
        ...giftRows(SHOW_GIFT, [GOD_CHIP, 10], [ITEM.giftMoney, 300], [ITEM.firstJewelPackage, 2], [ITEM.enhanceStone, 50]),
    ],
} satisfies Rows;
