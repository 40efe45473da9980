import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, range, type Rows } from '../rows';

/** Levels from 121 on share a gift by tens, as the lower ones do. All rankings of a day together give a level or two. */
const BANDS = range(13, 21),
    giftOf = (band: number) => 7200000 + band;

export default {
    s_toptenz_worship: BANDS.flatMap(band => range(10 * band - 9, 10 * band).map(level => [level, giftOf(band)])),
    s_gift: BANDS.flatMap(band => giftRows(giftOf(band), [ITEM.exp, 100 * band ** 2], [ITEM.money, 5000 * band])),
} satisfies Rows;
