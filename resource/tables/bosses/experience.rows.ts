// The experience bosses, one for every ten levels.
import { ITEM } from '../../../game/constants/itemTypes';
import { powerOfLevel } from '../growth';
import { emptyTables } from '../rows';

const TYPE = 7,
    FIRST_MAP = 700001,
    FIRST_GIFT = 7186360,
    ARENAS = [27, 28, 29, 30, 31];
/** Those of the personal bosses. */
const FIRST_FIGURE = 7301;
const NAMES = '吞靈石像 吞靈夜豹 吞靈水怪 吞靈樹妖 吞靈屍將 吞靈雷鷹 吞靈火魔 吞靈冰魔 吞靈毒蟒 吞靈犀王 吞靈蝠王 吞靈石獅'.split(' ');

const rows = emptyTables('s_map', 's_gift');

NAMES.forEach((name, n) => {
    const level = 10 * (n + 1),
        gift = FIRST_GIFT + n,
        power = Math.round(powerOfLevel(level) / 200) * 100;
    rows.s_gift.push([gift, ITEM.enhanceStone, 2 + n, 0], [gift, ITEM.petRankItem, 1 + Math.floor(n / 2), 0]);
    rows.s_map.push([
        ...[FIRST_MAP + n, name, power, level, gift, TYPE, ARENAS[n % ARENAS.length], 0, 0, 500 * level, 100 * level, 0],
        ...[gift, FIRST_FIGURE + n, 0, 0, 0, 0, 30],
    ]);
});

export default rows;
