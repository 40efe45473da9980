// The ladder of the equipment copy, which each player climbs alone.
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { giftRows, range, type Rows } from '../rows';
import { powerOfLevel } from '../growth';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';

const STAGES = 60;
const FIRST_MAP = 1000001,
    FIRST_GIFT = 7191001;
const levelAt = (n: number) => 25 + 3 * n;
/** Power of a boss: three quarters of what a player of that level has. */
const powerAt = (level: number) => Math.round((powerOfLevel(level) * 0.75) / 1000) * 1000;

export default {
    s_item_cfg: [[130113, ITEM.goldEquipCurrency, JUMP.equipmentCopy, 'entry_chest_png']],
    s_map: range(0, STAGES - 1).map(n => {
        const gift = FIRST_GIFT + n;
        return {
            id: FIRST_MAP + n,
            ownName: `裝備秘庫${n + 1}`,
            battle_power: powerAt(levelAt(n)),
            needlev: levelAt(n),
            boss_gift: gift,
            activity_type: ACT_TYPE.equipmentCopy,
            tmx_id: 27 + (n % 5),
            boss_show_gift: gift,
            boss_show_id: bossFigure(n),
        };
    }),
    s_gift: range(0, STAGES - 1).flatMap(n => {
        const piece = 90001001 + 1000 * Math.min(11, Math.floor(levelAt(n) / 20)) + (n % 10);
        return giftRows(
            FIRST_GIFT + n,
            [ITEM.goldEquipCurrency, 20 + 5 * n],
            [piece, 1],
            n % 5 === 4 ? [ITEM.firstJewelPackage, 1] : [ITEM.enhanceStone, 5 + n],
        );
    }),
    s_map_ele: range(0, STAGES - 1)
        .filter(n => n % 3 === 2)
        .map(n => [FIRST_MAP + n, 1 + (Math.floor(n / 3) % 3), 10 + n, 0, 0]),
} satisfies Rows;
