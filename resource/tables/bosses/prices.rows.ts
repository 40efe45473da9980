// What further fights of a day cost in premium money, by the kind of purchase (`getBossSacType`).
import { range, type Rows } from '../rows';

const PURCHASES = 10;
const LISTS: [kind: number, first: number, step: number][] = [
    [53, 50, 25], // world bosses
    [55, 40, 20], // god relic
    [56, 40, 20], // second relic
    [57, 30, 15], // robberies of carts
    [61, 40, 20], // escorts
];

export default {
    s_sacrifice_price: LISTS.flatMap(([kind, first, step]) =>
        range(1, PURCHASES).map(n => [100 * kind + n, kind, n, first + step * (n - 1)]),
    ),
} satisfies Rows;
