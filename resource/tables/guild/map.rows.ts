// The guild's map: what is collected and fought there, its boss of the day and the two tasks for each guild level.
import { range, type Rows } from '../rows';

const TYPE = { collect: 17, kill: 18, map: 19, boss: 20 };
const ARENA = 27,
    GROUND = 9006;
const GIFT = { collect: 1401, boss: 7235100 };
/** Achievement types of the tasks, each with one goal. */
const TASKS = [
    [4, 20, 1601, '公會採集'],
    [5, 21, 1611, '公會巡獵'],
] as const;
const GOAL = 5;

const map = (type: number, place: number, name: string, look: number, level: number, gift: number, sweep = 0) => [
    ...[100000 * type + place, name, 400 * level, level, gift, type, type === TYPE.map ? GROUND : ARENA, 0, 0, 0, 0, 0],
    ...[gift, look, 0, 0, 0, sweep, 30],
];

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
    s_gift: range(0, 2).flatMap(i => [
        [GIFT.boss + i, 107, 300 + 100 * i, 0],
        [GIFT.boss + i, 150, 1, 0],
        [GIFT.boss + i, 480 + i, 1, 0],
    ]),
    s_task: TASKS.flatMap(([type, achievement, gift, title]) =>
        range(1, 10).map(level => [
            ...[1000 * type + level, type, level, gift + level - 1, title, achievement, GOAL, 1, 1, title, '在公會領地完成', '', ''],
            ...Array<number>(11).fill(0),
        ]),
    ),
    role_info: [
        ...['mushroom', 'golem', 'mushroom'].map((look, i) => [7701 + i, 0, COLLECTED[i], look, 0, 0, 60, 86, 0.8, 0.8, 1.2, 1.2, 0]),
        ...['golem_wood', 'golem_ice', 'dragon'].map((look, i) => [7711 + i, 0, BOSSES[i], look, 0, 0, 110, 200, 1.2, 1.2, 1.2, 1.2, 1]),
    ],
} satisfies Rows;
