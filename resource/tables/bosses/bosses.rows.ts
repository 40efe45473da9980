// The player's own bosses, those of the areas and those of the world: their maps, their figures and what they leave.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { figures, type Figure } from '../battle/figures.rows';
import { emptyTables, giftRows } from '../rows';

const ARENAS = [27, 28, 29, 30, 31];
const FIRST_GIFT = 7185000;
/** The team of a player at a level, as the simulated ones have it. */
const powerAt = (level: number) => Math.round(220 * 1.0348 ** (level - 1)) * 100;
/** The stage that players of a level have long left behind. */
const stageAt = (level: number) => 100003 + Math.ceil(level / 10);

interface Kind {
    type: number;
    firstMap: number;
    firstFigure: number;
    /** Part of the power of a player of the boss's level. */
    strength: (level: number) => number;
    /** What it leaves beside experience, money and materials. */
    finds: number[];
    rounds: number;
    rebornSeconds: number;
}

/** The first personal boss is for those who have just reached it, and strengthen their gods later. */
const FIRST_PERSONAL = { level: 50, strength: 0.35 },
    USUAL_PERSONAL = { level: 90, strength: 0.7 };

const PERSONAL: Kind = {
    type: ACT_TYPE.personalBoss,
    firstMap: 400001,
    firstFigure: 7301,
    strength: level => {
        const grown = Math.min(1, (level - FIRST_PERSONAL.level) / (USUAL_PERSONAL.level - FIRST_PERSONAL.level));
        return FIRST_PERSONAL.strength + grown * (USUAL_PERSONAL.strength - FIRST_PERSONAL.strength);
    },
    rounds: 20,
    rebornSeconds: 0,
    finds: [ITEM.bossRebirthTicket, ITEM.eightDayBossItem],
};
const AREAS: Kind = {
    type: ACT_TYPE.areaBoss,
    firstMap: 600001,
    firstFigure: 7321,
    strength: () => 5,
    rounds: 30,
    rebornSeconds: 900,
    finds: [ITEM.huntBossTicket],
};
const WORLD: Kind = {
    type: ACT_TYPE.worldBoss,
    firstMap: 5300000,
    firstFigure: 7341,
    strength: () => 5,
    rounds: 30,
    rebornSeconds: 600,
    finds: [109, 942],
};

const PERSONAL_BOSSES: [level: number, ...Figure][] = [
    [50, '巡夜石像', 'golem'],
    [55, '赤瞳夜豹', 'leopard'],
    [60, '寒潭水怪', 'slime_blue'],
    [65, '鬼面樹妖', 'golem_wood'],
    [70, '銅甲屍將', 'wraith'],
    [80, '裂空雷鷹', 'thunder_eagle'],
    [90, '熔心石魔', 'golem_fire'],
    [100, '玄冰巨像', 'golem_ice'],
    [110, '碧眼毒蟒', 'snake'],
    [115, '踏浪犀王', 'rhino'],
    [120, '噬月蝠王', 'bat'],
    [130, '鎮獄石獅', 'stone_lion'],
];
const AREA_BOSSES: [level: number, ...Figure][] = [
    [30, '霧林獨狼', 'wolf'],
    [30, '銀角犀', 'rhino'],
    [40, '映月水鬼', 'goblin'],
    [40, '裂地猛虎', 'tiger'],
    [50, '墜星魔像', 'golem'],
    [50, '千年樹王', 'golem_wood'],
    [60, '赤羽火鳳', 'phoenix'],
    [60, '斷雲蛇君', 'snake'],
    [70, '玄甲靈龜', 'tortoise'],
    [70, '焚谷炎魔', 'demon_king'],
    [80, '雷澤神鷹', 'thunder_eagle'],
    [80, '霧鱗蛟', 'dragon'],
];
const GUILD_LEVELS = [3, 3, 3, 4, 4, 4, 5, 5, 6, 6, 7, 8];
const WORLD_BOSSES: Figure[] = [
    ['赤睛虎', 'tiger'],
    ['青鬃狼', 'wolf'],
    ['白額獅', 'stone_lion'],
    ['玄羽雕', 'thunder_eagle'],
    ['金鱗蟒', 'snake'],
    ['紫角犀', 'rhino'],
    ['墨甲龜', 'tortoise_dark'],
];
/** World bosses come back in six rounds of a day, higher each time. */
const ROUNDS: [prefix: string, level: number][] = [
    ['', 10],
    ['狂暴', 30],
    ['遠古', 60],
    ['霜凍', 85],
    ['熔岩', 100],
    ['幽冥', 120],
];

const rows = emptyTables('s_map', 's_gift', 's_map_ext', 'role_info');
let lastGift = FIRST_GIFT;

function giftAt(level: number, finds: number[]): number {
    const id = ++lastGift,
        share = 1 + Math.floor(level / 20);
    rows.s_gift.push(
        ...giftRows(
            id,
            [ITEM.exp, 200 * level],
            [ITEM.money, 1000 * level],
            [ITEM.enhanceStone, 5 * share],
            [ITEM.petRankItem, 3 * share],
            [finds[id % finds.length], 1],
        ),
    );
    return id;
}

function boss(kind: Kind, n: number, name: string, level: number, figure: number, area = 0): number {
    const id = kind.firstMap + n,
        gift = giftAt(level, kind.finds);
    rows.s_map.push({
        id,
        ownName: name,
        battle_power: Math.round(powerAt(level) * kind.strength(level)),
        needlev: level,
        boss_gift: gift,
        boss_show_gift: gift,
        activity_type: kind.type,
        tmx_id: ARENAS[n % ARENAS.length],
        neednormal_Mapid: area,
        boss_show_id: kind.firstFigure + figure,
        reborn_time: kind.rebornSeconds,
        max_round: kind.rounds,
    });
    return id;
}

PERSONAL_BOSSES.forEach(([level, name], n) => boss(PERSONAL, n, name, level, n));
AREA_BOSSES.forEach(([level, name], n) => rows.s_map_ext.push([boss(AREAS, n, name, level, n, stageAt(level)), 3, GUILD_LEVELS[n]]));
ROUNDS.forEach(([prefix, level], round) =>
    WORLD_BOSSES.forEach(([name], n) => rows.s_map_ext.push([boss(WORLD, 10 * round + n, prefix + name, level + n, n), 3, 0])),
);
rows.role_info.push(
    ...figures(
        PERSONAL.firstFigure,
        1.5,
        true,
        PERSONAL_BOSSES.map(([, ...figure]) => figure),
    ),
    ...figures(
        AREAS.firstFigure,
        1.5,
        true,
        AREA_BOSSES.map(([, ...figure]) => figure),
    ),
    ...figures(WORLD.firstFigure, 1.5, true, WORLD_BOSSES),
);

export default rows;
