// Boxes that open after a time.
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, type Rows } from '../rows';

const GILDED = 8008,
    GILDED_GIFT = 7100021;
const HOUR = 3600;

export default {
    s_item_type: [
        {
            id: GILDED,
            defName: '鎏金寶匣',
            quantity: 5,
            package_type: 1,
            money_val: 50,
            desc: '放進寶匣頁的空位，4小時後便能打開，獲得綁定元寶、金幣與招募券。',
            use_lev: 1,
        },
    ],
    s_gift: giftRows(GILDED_GIFT, [ITEM.giftMoney, 100], [ITEM.recruitTicket, 1], [ITEM.money, 60000]),
    s_open_treasure_box: [[GILDED, GILDED_GIFT, 4 * HOUR]],
} satisfies Rows;
