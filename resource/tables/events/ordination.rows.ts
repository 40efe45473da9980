// The ordination: the reward for all eight gods, the daily gift, and where the gods are found.
import { range, type Rows } from '../rows';

const [MONEY, GIFT_MONEY, PREMIUM, STONE, CALL, CRYSTAL, GOD_STONE] = [101, 102, 100, 14400000, 50001, 50004, 90007];
const DAILY = 7272002;

export default {
    s_gift: [
        [7272001, PREMIUM, 2000, 0],
        [7272001, CRYSTAL, 100, 0],
        [7272001, CALL, 30, 0],
        [7272001, GOD_STONE, 2000, 0],
        [DAILY, GIFT_MONEY, 100, 0],
        [DAILY, CALL, 2, 0],
        [DAILY, CRYSTAL, 5, 0],
        [DAILY, STONE, 50, 0],
        [DAILY, GOD_STONE, 200, 0],
        [DAILY, MONEY, 100000, 0],
    ],
    s_achieve: range(1, 2).map(n => [1580100 + n, 110106, n, 158, DAILY, 901580009, 0]),
} satisfies Rows;
