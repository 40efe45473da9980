// The supply copy: chapters of three maps. A map opens after the one whose id is three lower; its day's chest is the gift of its id.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { figures, type Figure } from '../battle/figures.rows';
import { powerOfLevel } from '../growth';
import { giftRows, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';

const TYPE = ACT_TYPE.supplyCopy,
    ARENA = 28,
    ARENAS = 4;
const FIRST_MAP = 2100001,
    STEP = 3;
const BOSSES: Figure[] = [
    ['糧草營主', 'bandit_male'],
    ['運糧巨犀', 'rhino'],
    ['穀倉石衛', 'golem'],
    ['鍛爐巧匠', 'gold_drummer'],
    ['火銃傀儡', 'golem_fire'],
    ['兵甲統領', 'blaze_general'],
    ['採藥山魈', 'monkey_male'],
    ['毒沼蕈王', 'mushroom'],
    ['千年樹妖', 'golem_wood'],
    ['荒原骨龍', 'dragon'],
    ['風沙魔靈', 'wraith'],
    ['龍骨守墓人', 'elder_male'],
];
const MAPS_IN_CHAPTER = 3;
const FIRST_LEVEL = 30,
    LEVELS_PER_MAP = 7;
const FIRST_FIGURE = 7381;
/** Of three players of its level together. */
const STRENGTH = 1.6;
const GIFT = { first: 7240200, each: 7240220 };

const maps = BOSSES.map(([name], n) => ({ name, chapter: 1 + Math.floor(n / MAPS_IN_CHAPTER), n }));

export default {
    s_map: maps.map(({ name, chapter, n }) => {
        const level = FIRST_LEVEL + LEVELS_PER_MAP * n,
            each = GIFT.each + n;
        return {
            id: FIRST_MAP + STEP * n,
            ownName: name,
            battle_power: Math.round((powerOfLevel(level) * STRENGTH) / 1000) * 1000,
            needlev: level,
            boss_gift: each,
            boss_show_gift: GIFT.first + n,
            sweep_gift: each,
            activity_type: TYPE,
            tmx_id: ARENA + (n % ARENAS),
            per_min_money: each,
            boss_show_id: FIRST_FIGURE + n,
            chapter,
        };
    }),
    s_gift: maps.flatMap(({ n }) => [
        ...giftRows(GIFT.first + n, [ITEM.giftMoney, 60 + 10 * n], [ITEM.firstJewelPackage, 1]),
        ...giftRows(
            GIFT.each + n,
            [ITEM.money, 20000 + 5000 * n],
            [ITEM.enhanceStone, 4 + n],
            [ITEM.magicStone, 3 + n],
            [ITEM.spiritDew, 5 + n],
        ),
        ...giftRows(
            FIRST_MAP + STEP * n,
            [ITEM.enhanceStone, 20 + 5 * n],
            [ITEM.magicStone, 10 + 3 * n],
            [ITEM.firstJewelPackage, 2],
            [ITEM.recruitTicket, 1],
        ),
    ]),
    role_info: figures(FIRST_FIGURE, 1.5, true, BOSSES),
    s_map_ele: maps.filter(({ n }) => n > 2).map(({ n }) => [FIRST_MAP + STEP * n, 1 + (n % 3), 10 + 5 * n, 0, 0]),
} satisfies Rows;
