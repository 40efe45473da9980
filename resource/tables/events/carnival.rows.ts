// The carnival of merged servers: its turntable, the packages, and what the places of its ranking earn.
import { activityRow, giftRows, GREAT_RANKING_GIFTS, range, rankAwards, salePackage, type Rows } from '../rows';

const [MONEY, GIFT_MONEY, PREMIUM, STONE, CALL, TICKET, CHIPS] = [101, 102, 100, 14400000, 50001, 14500010, 60503];
const WHEEL = 7281001,
    RECHARGE = 7281010,
    /** One is free, the others cost 5888 and 10888. */
    PACKS = 7281021,
    LUCKY_BOX = 2883025,
    RANKING = 217,
    LOTTERY = 4;
/** The servers have merged once, or more often. */
const FLAGS = [1, 2];

export default {
    bus_list_ser: [activityRow(2540, 0, { title: '試煉挑戰', icon: 'act_gift_png' })],
    s_level_lottery: FLAGS.map(flag => ({
        id: 40 + flag,
        lotter_type: LOTTERY,
        lottery_level: flag,
        lev_need: 1,
        normal_gift: WHEEL,
        super_gift: WHEEL,
        preview_gift: WHEEL,
        cost_item: PREMIUM,
        one_cost_num: 60,
        ten_cost_num: 540,
        replace_cost_item: TICKET,
    })),
    s_gift: [
        // The last number is the weight of the prize.
        ...giftRows(
            WHEEL,
            [PREMIUM, 888, 2],
            [STONE, 20, 16],
            [CALL, 2, 12],
            [MONEY, 50000, 16],
            [TICKET, 2, 8],
            [CHIPS, 5, 8],
            [GIFT_MONEY, 100, 14],
            [STONE, 50, 10],
            [CHIPS, 20, 2],
            [MONEY, 200000, 8],
            [CALL, 10, 4],
        ),
        ...giftRows(LUCKY_BOX, [PREMIUM, 888], [CHIPS, 20], [CALL, 10], [TICKET, 5], [GIFT_MONEY, 500]),
        ...giftRows(PACKS, [TICKET, 2], [GIFT_MONEY, 50], [STONE, 20]),
        ...giftRows(PACKS + 1, [CALL, 16], [TICKET, 20], [GIFT_MONEY, 1888], [STONE, 200]),
        ...giftRows(PACKS + 2, [CALL, 32], [TICKET, 40], [GIFT_MONEY, 3888], [CHIPS, 50]),
        ...range(0, 2).flatMap(i =>
            giftRows(RECHARGE + i, [TICKET, 3 + 4 * i], [GIFT_MONEY, 100 * (i + 1)], [CALL, 2 * (i + 1)], [STONE, 20 * (i + 1)]),
        ),
    ],
    s_rmbpackage_lev: [99, 499, 999].map((price, i) => salePackage(26011 + i, price, `嘉年華禮包${'一二三'[i]}`)),
    s_pk_daypos_award: FLAGS.flatMap(flag =>
        rankAwards(
            RANKING,
            [
                [1, GREAT_RANKING_GIFTS, 500],
                [3, GREAT_RANKING_GIFTS + 1, 300],
                [10, GREAT_RANKING_GIFTS + 2, 150],
                [20, GREAT_RANKING_GIFTS + 3, 80],
                [50, GREAT_RANKING_GIFTS + 4, 40],
                [100, GREAT_RANKING_GIFTS + 5, 25],
            ],
            flag,
        ),
    ),
} satisfies Rows;
