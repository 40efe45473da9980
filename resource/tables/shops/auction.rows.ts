import type { Rows } from '../rows';

/** What the stand-in's own lots hold: item type and count. */
const LOTS = [
    [90002001, 1],
    [10003, 1],
    [60501, 10],
    [50001, 5],
    [61001001, 1],
    [933, 30],
    [84000002, 1],
    [60502, 10],
];

export default { s_gift: LOTS.map(([type, count], i) => [7231001 + i, type, count, 0]) } satisfies Rows;
