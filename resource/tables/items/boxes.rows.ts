// Boxes that open after a time.
import { HOUR_SECONDS } from '../../../game/constants/time';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, itemRow, type Rows } from '../rows';

const GILDED = 8008,
    GILDED_GIFT = 7100021;

export default {
    s_item_type: [itemRow(GILDED, '鎏金寶匣', 5, 50, '放進寶匣頁的空位，4小時後便能打開，獲得綁定元寶、金幣與招募券。')],
    s_gift: giftRows(GILDED_GIFT, [ITEM.giftMoney, 100], [ITEM.recruitTicket, 1], [ITEM.money, 60000]),
    s_open_treasure_box: [[GILDED, GILDED_GIFT, 4 * HOUR_SECONDS]],
} satisfies Rows;
