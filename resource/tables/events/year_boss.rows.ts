// The year's beast. Its event runs for as long as the dates of its instance say.
import { figures } from '../battle/figures.rows';
import type { Rows } from '../rows';

const TYPE = 102,
    MAP = 100000 * TYPE + 1,
    FIGURE = 7901,
    GIFT = 7273101,
    ARENA = 30;
/** A little more than half of what three players of that level have together. */
const LEVEL = 60,
    POWER = 280000;

export default {
    s_activity_instance: [[TYPE, '年獸', 1111111, 0, 2400, 10, 0, 0, 0, 0, 20200101, 20991231]],
    role_info: figures(FIGURE, 1.5, true, [['年獸', 'nian']]),
    s_map: [[MAP, '年獸來襲', POWER, LEVEL, GIFT, TYPE, ARENA, 0, 0, GIFT, 0, 0, GIFT, FIGURE, 0, 0, 1, 0, 30]],
    s_gift: [
        [GIFT, 101, 80000, 0],
        [GIFT, 102, 30, 0],
        [GIFT, 14400000, 20, 0],
        [GIFT, 8003, 1, 0],
        [GIFT, 50001, 1, 0],
        [GIFT, 60501, 2, 0],
    ],
} satisfies Rows;
