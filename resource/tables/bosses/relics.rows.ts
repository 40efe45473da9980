// The god relic: four kinds that are open in turn, each with circles of bosses, and what their pieces are exchanged for.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, range, type Amount } from '../rows';

const TYPE = ACT_TYPE.circleBoss;
const FIRST_MAP = 5500000,
    FIRST_GIFT = 7186000,
    ARENAS = [27, 28, 29, 30, 31];
/** The figures of the areas' bosses. */
const FIGURES = { first: 7321, count: 12 };
/** Level bands; each has the same kinds. */
const BANDS = [85, 100, 115];
const CIRCLES = 6,
    EXCHANGES = 5;
/** What each kind brings, and the gift that the hub shows of it. */
const KINDS: [material: number, shownGift: number][] = [
    [ITEM.mountRankItem, 2780042],
    [ITEM.wingRankItem, 2780041],
    [ITEM.talismanRankItem, 2780043],
    [ITEM.magicStone, 2780044],
];
/** A player of a level; the last circle takes nearly all of his power. */
const powerAt = (level: number) => 22000 * 1.0348 ** (level - 1);

const rows = emptyTables('s_map', 's_gift', 's_circleboss_rule', 's_circleboss_award');
const addGift = (id: number, ...contents: Amount[]) => rows.s_gift.push(...giftRows(id, ...contents));

let gift = FIRST_GIFT,
    rule = 101;
BANDS.forEach((level, band) =>
    KINDS.forEach(([material], kind) => {
        for (const circle of range(1, CIRCLES)) {
            const map = FIRST_MAP + 100 * band + 10 * (kind + 1) + circle,
                figure = FIGURES.first + ((map + band) % FIGURES.count);
            addGift(++gift, [ITEM.relicMaterial, 1 + band + circle], [material, 2 * circle + 2 * band], [ITEM.money, 300 * level * circle]);
            rows.s_map.push({
                id: map,
                ownName: `諸神遺跡第${circle}層`,
                battle_power: Math.round((powerAt(level) * (0.5 + 0.07 * circle)) / 100) * 100,
                needlev: level,
                boss_gift: gift,
                boss_show_gift: gift,
                activity_type: TYPE,
                tmx_id: ARENAS[circle % ARENAS.length],
                boss_show_id: figure,
            });
            rows.s_circleboss_rule.push([rule++, TYPE, kind + 1, level, circle - 1, map]);
        }
    }),
);

KINDS.forEach(([material, shownGift], kind) => {
    addGift(shownGift, [material, 10], [ITEM.relicMaterial, 5], [ITEM.money, 50000]);
    for (const n of range(1, EXCHANGES))
        rows.s_circleboss_award.push([10 * (kind + 1) + n, kind + 1, n, material, 10 * n, ITEM.relicMaterial, 5 * n]);
});

// What the hub of the timed activities shows of others: the load of the best cart, and a first win over another climber
addGift(1050106, [ITEM.money, 217000], [ITEM.giftMoney, 200]);
for (const climb of [2390068, 2390069]) addGift(climb, [ITEM.climbShopCurrency, 6], [ITEM.enhanceStone, 9], [ITEM.giftMoney, 45]);

export default rows;
