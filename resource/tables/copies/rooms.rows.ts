// The copies that rooms of three fight: for everybody, for the higher levels, for equipment, for couples and for guilds.
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { emptyTables, giftRows, type Amount } from '../rows';
import { powerOfLevel } from '../growth';
import { ITEM } from '../../../game/constants/itemTypes';

const TYPE = {
    team: ACT_TYPE.teamCopy,
    guild: ACT_TYPE.guildCopy,
    equipment: ACT_TYPE.festivalCopy,
    senior: ACT_TYPE.seniorTeamCopy,
    couple: ACT_TYPE.marriageCopy,
};
const ARENA = 27,
    ARENAS = 5;
/** Pieces of red equipment, one kind for each copy of the guild: its exchange takes them. */
const FIRST_PIECE = ITEM.firstRedChip;
/** Currencies of the senior team shop, one for every twenty levels. */
const seniorBadge = (level: number) => ITEM.firstSeniorShopCurrency + (level - 60) / 20;
/** Power of a boss: a little more than half of what three players of that level have together. */
const powerAt = (level: number) => Math.round((powerOfLevel(level) * 1.7) / 1000) * 1000;
const equipment = (level: number, n: number): Amount => [90001001 + 1000 * Math.min(11, Math.floor(level / 20)) + (n % 10), 1];

const rows = emptyTables('s_map', 's_gift', 's_map_ele');

let lastGift = 7190000;
function gift(...contents: Amount[]): number {
    const id = ++lastGift;
    rows.s_gift.push(...giftRows(id, ...contents));
    return id;
}

interface Copy {
    type: number;
    names: string;
    levels: number[];
    /** Level of the team that the boss asks for, when it isn't its own. */
    powerLevels?: number[];
    first(level: number, n: number): Amount[];
    /** What each win brings. */
    each(level: number, n: number): Amount[];
    hasElements?: boolean;
}

const COPIES: Copy[] = [
    {
        type: TYPE.team,
        names: '山賊營寨 沉船灣 地火熔洞 雲端古塔 龍眠之地 星墜荒原 萬妖深谷',
        levels: [20, 35, 50, 65, 80, 95, 110],
        first: (_level, n) => [
            [ITEM.giftMoney, 50 + 10 * n],
            [ITEM.firstJewelPackage, 1],
        ],
        each: (level, n) => [
            [ITEM.money, 400 * level],
            [ITEM.exp, 60 * level],
            [ITEM.enhanceStone, 3 + n],
            [ITEM.magicStone, 2 + n],
            equipment(level, n),
        ],
    },
    {
        type: TYPE.guild,
        names: '公會試煉·初 公會試煉·中 公會試煉·高',
        levels: [1, 3, 5],
        powerLevels: [50, 80, 110],
        first: (_level, n) => [
            [ITEM.giftMoney, 80 + 20 * n],
            [ITEM.spiritDew, 5],
        ],
        each: (_level, n) => [
            [ITEM.money, 20000 * (n + 1)],
            [ITEM.exp, 3000 * (n + 1)],
            [ITEM.spiritDew, 5 + 5 * n],
            [ITEM.enhanceStone, 5 + 5 * n],
            [ITEM.firstGuildItem, n + 1],
            [FIRST_PIECE + n, 1],
        ],
    },
    {
        type: TYPE.equipment,
        names: '鑄甲深窟 淬刃火山 飾珍海閣 神兵故地',
        levels: [30, 50, 70, 90],
        first: (level, n) => [equipment(level + 20, n), [ITEM.enhanceStone, 10]],
        each: (level, n) => [equipment(level, n), equipment(level, n + 1), [ITEM.magicStone, 3 + n]],
    },
    {
        type: TYPE.senior,
        names: '高階·血色城堡 高階·深淵祭壇 高階·天空之門 高階·冰封王座 高階·混沌裂隙 高階·雷鳴荒塔 高階·幽冥古殿 高階·星海盡頭',
        levels: [60, 80, 100, 120, 140, 160, 180, 200],
        first: (level, n) => [
            [seniorBadge(level), 60],
            [ITEM.giftMoney, 100 + 20 * n],
            [ITEM.firstJewelPackage, 2],
        ],
        each: (level, n) => [
            [seniorBadge(level), 30],
            [ITEM.enhanceStone, 10 + 5 * n],
            [ITEM.magicStone, 5 + 5 * n],
        ],
        hasElements: true,
    },
    {
        type: TYPE.couple,
        names: '鵲橋初會 同心試煉 白首之約',
        levels: [35, 70, 90],
        first: (_level, n) => [
            [ITEM.giftMoney, 99 + 10 * n],
            [ITEM.firstJewelPackage, 1],
        ],
        each: (level, n) => [
            // For the couples' shops.
            [ITEM.shop213Currency, 15 + 5 * n],
            [ITEM.shop212Currency, 2 + n],
            [ITEM.money, 500 * level],
            [ITEM.spiritDew, 5 + 5 * n],
            [ITEM.enhanceStone, 5 + 5 * n],
        ],
    },
];

let boss = 0;
for (const { type, names, levels, powerLevels = levels, first, each, hasElements } of COPIES) {
    names.split(' ').forEach((name, n) => {
        const id = type * 100000 + n + 1,
            level = levels[n],
            award = gift(...each(level, n)),
            power = Math.round(powerAt(powerLevels[n]) * (type === TYPE.couple ? 0.66 : 1));
        rows.s_map.push({
            id,
            ownName: name,
            battle_power: power,
            needlev: level,
            boss_gift: award,
            activity_type: type,
            tmx_id: ARENA + (n % ARENAS),
            per_min_money: award,
            boss_show_gift: gift(...first(level, n)),
            boss_show_id: bossFigure(boss++),
            chapter: n + 1,
        });
        if (hasElements) rows.s_map_ele.push([id, 1 + (n % 3), 20 + 20 * n, 1 + ((n + 1) % 3), n > 1 ? 20 * n : 0]);
    });
}

export default rows;
