// The escort: a boss for each stop of the road, stronger for higher levels.
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, range } from '../rows';

const TYPE = 57;
const FIRST_MAP = 5700001,
    FIRST_GIFT = 7570000,
    FIRST_RULE = 201,
    ARENAS = [27, 28, 29, 30, 31];
const FIGURES = { first: 7321, count: 12 };
const BANDS = [65, 100, 140, 180],
    STOPS = 10;
const powerAt = (level: number) => 22000 * 1.0348 ** (level - 1);

const rows = emptyTables('s_map', 's_gift', 's_circleboss_rule');
BANDS.forEach((level, band) => {
    for (const stop of range(1, STOPS)) {
        const n = STOPS * band + stop - 1,
            map = FIRST_MAP + 100 * band + stop - 1,
            gift = FIRST_GIFT + n,
            power = Math.round((powerAt(level) * (0.4 + 0.04 * stop)) / 100) * 100;
        rows.s_gift.push([gift, ITEM.money, 100 * level * stop, 0], [gift, ITEM.dartRefreshTicket, 1, 0]);
        rows.s_map.push([
            ...[map, `押鏢第${stop}站`, power, level, gift, TYPE, ARENAS[stop % ARENAS.length], 0, 0, 0, 0, 0],
            ...[gift, FIGURES.first + (n % FIGURES.count), 0, 0, 0, 0, 30],
        ]);
        rows.s_circleboss_rule.push([FIRST_RULE + n, TYPE, 1, level, stop - 1, map]);
    }
});

export default rows;
