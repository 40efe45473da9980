import type { Rows } from '../rows';

/** The cat's daily gift. */
export default {
    s_achieve: [[581053, 115009, 1, 58, 7273001, 900581001, 0]],
    s_gift: [
        [7273001, 102, 50, 0],
        [7273001, 101, 50000, 0],
    ],
} satisfies Rows;
