// The experience bosses, one for every ten levels.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { powerOfLevel } from '../growth';
import { emptyTables, giftRows } from '../rows';

const TYPE = ACT_TYPE.expBoss,
    FIRST_MAP = 700001,
    FIRST_GIFT = 7186360,
    ARENAS = [27, 28, 29, 30, 31];
/** The first figure of the personal bosses. */
const FIRST_FIGURE = 7301;
const NAMES = '吞靈石像 吞靈夜豹 吞靈水怪 吞靈樹妖 吞靈屍將 吞靈雷鷹 吞靈火魔 吞靈冰魔 吞靈毒蟒 吞靈犀王 吞靈蝠王 吞靈石獅'.split(' ');

const rows = emptyTables('s_map', 's_gift');

NAMES.forEach((name, n) => {
    const level = 10 * (n + 1),
        gift = FIRST_GIFT + n;
    rows.s_gift.push(...giftRows(gift, [ITEM.enhanceStone, 2 + n], [ITEM.petRankItem, 1 + Math.floor(n / 2)]));
    rows.s_map.push({
        id: FIRST_MAP + n,
        ownName: name,
        battle_power: Math.round(powerOfLevel(level) / 200) * 100,
        needlev: level,
        boss_gift: gift,
        boss_show_gift: gift,
        activity_type: TYPE,
        tmx_id: ARENAS[n % ARENAS.length],
        per_min_money: 500 * level,
        per_min_exp: 100 * level,
        boss_show_id: FIRST_FIGURE + n,
    });
});

export default rows;
