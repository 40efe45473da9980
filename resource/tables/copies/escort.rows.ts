// The escort: a boss for each stop of the road, stronger for higher levels.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, range } from '../rows';

const TYPE = ACT_TYPE.shipDart;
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
        rows.s_gift.push(...giftRows(gift, [ITEM.money, 100 * level * stop], [ITEM.dartRefreshTicket, 1]));
        rows.s_map.push({
            id: map,
            ownName: `押鏢第${stop}站`,
            battle_power: power,
            needlev: level,
            boss_gift: gift,
            activity_type: TYPE,
            tmx_id: ARENAS[stop % ARENAS.length],
            boss_show_gift: gift,
            boss_show_id: FIGURES.first + (n % FIGURES.count),
        });
        rows.s_circleboss_rule.push([FIRST_RULE + n, TYPE, 1, level, stop - 1, map]);
    }
});

export default rows;
