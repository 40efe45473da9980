import { ACTIVITY, ITEM, YEAR_FUND } from '#game';
import { fund } from '../../game/funds';

fund(ACTIVITY.yearFund, {
    price: YEAR_FUND,
    steps: [1, 2, 3, 4, 5, 6, 7].map(day => [
        day,
        [
            [ITEM.premiumMoney, 300 + 100 * day],
            [ITEM.enhanceStone, 20 * day],
            [ITEM.callItem, Math.ceil(day / 2)],
        ],
    ]),
});
