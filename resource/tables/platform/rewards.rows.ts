import type { Rows } from '../rows';

const CERTIFIED = 120092;
const CERTIFICATION_GIFT = 7180000,
    APP_GIFT = 1050032;
/** Items. */
const WING_ITEM = 32,
    MOUNT_ITEM = 33,
    MONEY = 101,
    GIFT_MONEY = 102;

export default {
    s_achieve: [[1800001, CERTIFIED, 1, 180, CERTIFICATION_GIFT, 901800001, 0]],
    s_gift: [
        [CERTIFICATION_GIFT, GIFT_MONEY, 200, 0],
        [CERTIFICATION_GIFT, MONEY, 50000, 0],
        [CERTIFICATION_GIFT, WING_ITEM, 10, 0],
        [APP_GIFT, GIFT_MONEY, 300, 0],
        [APP_GIFT, MONEY, 100000, 0],
        [APP_GIFT, WING_ITEM, 15, 0],
        [APP_GIFT, MOUNT_ITEM, 15, 0],
    ],
} satisfies Rows;
