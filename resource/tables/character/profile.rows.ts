import { GOAL } from '../../../game/constants/goalTypes';
import { range, type Rows } from '../rows';

const PRIVILEGE = 1,
    ACHIEVEMENT = 2;

/** Show type, name (with the value for `{0}`), group, the values that earn a badge, and its picture in `art/character/hero.art.ts`. */
const BADGES: [number, string, number, number[], number][] = [
    [1, '月卡', PRIVILEGE, [1], 1],
    [2, '週卡', PRIVILEGE, [1], 2],
    [3, 'VIP', PRIVILEGE, range(1, 15), 3],
    [4, '免費VIP', PRIVILEGE, range(1, 18), 4],
    [12, '競技場前{0}名', ACHIEVEMENT, [1, 3, 10, 100], 5],
    [15, '眾神試煉', ACHIEVEMENT, [10, 30, 50, 100], 6],
];

/** Looks that show their new rank; their achievement types end in their kind. */
const SHOWN_KINDS = [10, 11, 12, 13, 15, 16, 17, 18];

export default {
    s_show_achieve: BADGES.flatMap(([type, name, group, values, picture]) =>
        values.map((value, i) => [100 * type + i, type, name.replace('{0}', String(value)), group, value, picture]),
    ),
    s_achieve_multiple_award: SHOWN_KINDS.flatMap(kind =>
        [3, 5, 8, 10].map(rank => [1000 * kind + rank, GOAL.lineRanks + kind, rank, 3, 100, 10 * rank]),
    ),
} satisfies Rows;
