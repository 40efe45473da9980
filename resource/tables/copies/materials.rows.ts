// The maps that give materials every day.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';
import { powerOfLevel } from '../growth';
import { emptyTables, giftRows } from '../rows';

const TYPE = ACT_TYPE.materialCopy;
const FIRST_GIFT = 7186300,
    ARENAS = [27, 28, 29, 30, 31];
/** The figures of the personal bosses. */
const FIGURES = { first: 7301, count: 12 };
const FIRST_LEVEL = 10,
    LEVELS_PER_MAP = 3;
/** Of a team that is just high enough. */
const STRENGTH = 0.5;

/** A bought fight brings a little more than its price buys elsewhere. */
const USUAL_COUNT = 40,
    COUNTS: Record<number, number> = { [ITEM.enhanceStone]: 100, [ITEM.magicStone]: 25, [ITEM.godStarStone]: 10 };

/** @param perLevel where the amount grows with the map's level */
const MAPS: [id: number, name: string, material: number, perLevel?: number][] = [
    [300001, '羽靈谷', ITEM.wingRankItem],
    [300002, '獸魂原', ITEM.mountRankItem],
    [300003, '刃魄窟', ITEM.weaponRankItem],
    [300004, '玉髓潭', ITEM.talismanRankItem],
    [300007, '金幣礦坑', ITEM.money, 15000],
    [300010, '印砂灘', ITEM.formationRankItem],
    [300011, '戰旗臺', ITEM.stateRankItem],
    [300012, '靈甲庫', ITEM.beastRankItem],
    [300013, '天書閣', ITEM.lineageRankItem],
    [300014, '強化石林', ITEM.enhanceStone],
    [300015, '魔階遺跡', ITEM.magicStone],
    [300016, '神星崖', ITEM.godStarStone],
    [300008, '經驗秘境', ITEM.exp, 2000],
];

const FIRST_SOURCE = 130000;

const rows = {
    ...emptyTables('s_map', 's_gift'),
    // Tips that name the shop name the daily map first.
    s_item_cfg: [ITEM.wingRankItem, ITEM.mountRankItem, ITEM.weaponRankItem, ITEM.talismanRankItem].map(item => [
        FIRST_SOURCE + item,
        item,
        JUMP.materialCopy,
        'entry_chest_png',
    ]),
};

MAPS.forEach(([id, name, material, perLevel], n) => {
    const level = FIRST_LEVEL + LEVELS_PER_MAP * n,
        count = perLevel ? perLevel * level : (COUNTS[material] ?? USUAL_COUNT),
        [first, usual] = [FIRST_GIFT + 2 * n, FIRST_GIFT + 2 * n + 1],
        // three times the experience would skip ten levels, with all that they open
        firstCount = material === ITEM.exp ? count : 3 * count,
        [more, money] = material === ITEM.money ? [ITEM.soulPosOpenCostItem, 1] : [ITEM.money, 100 * level];
    rows.s_gift.push(
        ...giftRows(first, [material, firstCount], [ITEM.giftMoney, 50]),
        ...giftRows(usual, [material, count], [more, money]),
    );
    rows.s_map.push({
        id,
        ownName: name,
        battle_power: Math.round((powerOfLevel(level) * STRENGTH) / 100) * 100,
        needlev: level,
        boss_gift: usual,
        activity_type: TYPE,
        tmx_id: ARENAS[n % ARENAS.length],
        boss_show_gift: usual,
        boss_show_id: FIGURES.first + (n % FIGURES.count),
        sweep_gift: first,
    });
});

export default rows;
