import type { Rows } from '../rows';

export default {
    s_achieve: [[581052, 115018, 1, 58, 7263001, 900581001, 0]],
    s_gift: [
        [7263001, 102, 20, 0],
        [7263001, 101, 30000, 0],
    ],
} satisfies Rows;
