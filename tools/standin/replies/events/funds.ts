import { ITEM, YEAR_FUND } from '#game';
import { fund } from '../../game/funds';

const STONE = 14400000,
    CALL = 50001;

fund(235, {
    price: YEAR_FUND,
    steps: [1, 2, 3, 4, 5, 6, 7].map(day => [
        day,
        [
            [ITEM.premiumMoney, 300 + 100 * day],
            [STONE, 20 * day],
            [CALL, Math.ceil(day / 2)],
        ],
    ]),
});
