// What further fights of a day cost in premium money, by the kind of purchase (`getBossSacType`).
import { PRICE_LIST } from '../../../game/constants/priceLists';
import { range, type Rows } from '../rows';

const PURCHASES = 10;
const LISTS: [kind: number, first: number, step: number][] = [
    [PRICE_LIST.worldBossFight, 50, 25],
    [PRICE_LIST.circleBossFight, 40, 20],
    [PRICE_LIST.circleBossFight2, 40, 20],
    [PRICE_LIST.robbery, 30, 15],
    [PRICE_LIST.escort, 40, 20],
];

export default {
    s_sacrifice_price: LISTS.flatMap(([kind, first, step]) =>
        range(1, PURCHASES).map(n => [100 * kind + n, kind, n, first + step * (n - 1)]),
    ),
} satisfies Rows;
