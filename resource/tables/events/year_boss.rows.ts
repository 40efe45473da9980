// The year's beast. Its event runs for as long as the dates of its instance say.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { figures } from '../battle/figures.rows';
import { giftRows, type Rows } from '../rows';

const TYPE = ACT_TYPE.yearBoss,
    MAP = 100000 * TYPE + 1,
    FIGURE = 7901,
    GIFT = 7273101,
    ARENA = 30;
/** A little more than half of what three players of that level have together. */
const LEVEL = 60,
    POWER = 280000;

export default {
    s_activity_instance: [
        { nType: TYPE, name: '年獸', open_date: 1111111, end_time: 2400, amount: 10, begin_time2: 20200101, end_time2: 20991231 },
    ],
    role_info: figures(FIGURE, 1.5, true, [['年獸', 'nian']]),
    s_map: [
        {
            id: MAP,
            ownName: '年獸來襲',
            battle_power: POWER,
            needlev: LEVEL,
            boss_gift: GIFT,
            activity_type: TYPE,
            tmx_id: ARENA,
            per_min_money: GIFT,
            boss_show_gift: GIFT,
            boss_show_id: FIGURE,
            chapter: 1,
        },
    ],
    s_gift: giftRows(
        GIFT,
        [ITEM.money, 80000],
        [ITEM.giftMoney, 30],
        [ITEM.enhanceStone, 20],
        [ITEM.materialBox, 1],
        [ITEM.callItem, 1],
        [60501, 2],
    ),
} satisfies Rows;
