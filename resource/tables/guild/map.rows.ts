// The guild's map: what is collected and fought there, its boss of the day and the two tasks for each guild level.
import { TASK_GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { giftRows, range, type Rows } from '../rows';

const TYPE = { collect: ACT_TYPE.guildCollectTask, kill: ACT_TYPE.guildKillTask, map: ACT_TYPE.guildMap, boss: ACT_TYPE.guildMapBoss };
const ARENA = 27,
    GROUND = 9006;
const GIFT = { collect: 1401, boss: 7235100 };
/** The tasks, each with the type of its goal. */
const TASKS = [
    [4, TASK_GOAL.guildGathering, 1601, '公會採集'],
    [5, TASK_GOAL.guildMonsters, 1611, '公會巡獵'],
] as const;
const TIMES = 5;

const map = (type: number, place: number, name: string, look: number, level: number, gift: number, sweep = 0) => ({
    id: 100000 * type + place,
    ownName: name,
    battle_power: 400 * level,
    needlev: level,
    boss_gift: gift,
    activity_type: type,
    tmx_id: type === TYPE.map ? GROUND : ARENA,
    boss_show_gift: gift,
    boss_show_id: look,
    sweep_gift: sweep,
});

/** By the player's level; bosses by the guild's. */
const COLLECTED = ['月光靈草', '星砂礦脈', '千年靈芝'],
    HUNTED = ['領地狼群', '領地山賊', '領地魔像'],
    BOSSES = ['領地守護獸', '領地石巨人', '領地古龍'];
const LEVELS = [1, 60, 100];

export default {
    s_map: [
        ...COLLECTED.map((name, i) => map(TYPE.collect, i + 1, name, 7701 + i, LEVELS[i], GIFT.collect + i, GIFT.collect + i)),
        ...HUNTED.map((name, i) => map(TYPE.kill, i + 1, name, 7003 + 4 * i, LEVELS[i], GIFT.collect + i)),
        map(TYPE.map, 1, '公會領地', 0, 1, 0),
        ...BOSSES.map((name, i) => map(TYPE.boss, i + 1, name, 7711 + i, 1, GIFT.boss + i)),
    ],
    s_gift: range(0, 2).flatMap(i =>
        giftRows(GIFT.boss + i, [ITEM.guildContribution, 300 + 100 * i], [ITEM.firstGuildItem, 1], [ITEM.firstRedChip + i, 1]),
    ),
    s_task: TASKS.flatMap(([type, achievement, gift, title]) =>
        range(1, 10).map(level => ({
            id: 1000 * type + level,
            task_type: type,
            task_order: level,
            gift_id: gift + level - 1,
            gift_title: title,
            ach_id1: achievement,
            ach_val1: TIMES,
            chapter: 1,
            open_lev: 1,
            title,
            done_desc: '在公會領地完成',
        })),
    ),
    role_info: [
        ...['mushroom', 'golem', 'mushroom'].map((look, i) => ({
            id: 7701 + i,
            name: COLLECTED[i],
            look,
            width: 60,
            height: 86,
            scaleU: 0.8,
            scaleD: 0.8,
            scaleUIU: 1.2,
            scaleUID: 1.2,
            isBoss: 0,
        })),
        ...['golem_wood', 'golem_ice', 'dragon'].map((look, i) => ({
            id: 7711 + i,
            name: BOSSES[i],
            look,
            width: 110,
            height: 200,
            scaleU: 1.2,
            scaleD: 1.2,
            scaleUIU: 1.2,
            scaleUID: 1.2,
            isBoss: 1,
        })),
    ],
} satisfies Rows;
