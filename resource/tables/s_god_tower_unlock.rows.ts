import { range, type Rows } from './rows';

/** How many fates of each groove a storey has unlocked, and how many of the special ones. */
const STOREYS = [
    { grooves: [1, 0, 0, 0, 0], special: 0 },
    { grooves: [2, 0, 0, 0, 0], special: 1 },
    { grooves: [2, 1, 0, 0, 0], special: 1 },
    { grooves: [3, 1, 1, 0, 0], special: 2 },
    { grooves: [3, 1, 1, 1, 0], special: 2 },
    { grooves: [4, 2, 1, 1, 1], special: 3 },
    { grooves: [4, 2, 1, 1, 1], special: 3 },
    { grooves: [5, 2, 2, 1, 1], special: 4 },
    { grooves: [5, 3, 2, 1, 1], special: 4 },
    { grooves: [6, 3, 2, 2, 1], special: 5 },
    { grooves: [6, 3, 2, 2, 1], special: 5 },
    { grooves: [7, 4, 3, 2, 2], special: 6 },
];

export default {
    s_god_tower_unlock: [1, 2].flatMap(tower =>
        STOREYS.map(({ grooves, special }, i) => {
            const gifts = [1401 + i, 1402 + i, 1403 + i],
                fates = range(1, 8).map(n => (n <= special ? 9000 + n : 0));
            return [20 * tower + i + 1, tower, i + 1, ...gifts, ...grooves, ...fates];
        }),
    ),
} satisfies Rows;
