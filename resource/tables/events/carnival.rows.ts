// The carnival of merged servers: its turntable, the packages, and what the places of its ranking earn.
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { activityRow, giftRows, GREAT_RANKING_GIFTS, range, rankAwards, salePackage, type Rows } from '../rows';

const CHIPS = 60503;
const WHEEL = 7281001,
    RECHARGE = 7281010,
    /** The first pack is free, the others cost 5888 and 10888. */
    PACKS = 7281021,
    LUCKY_BOX = 2883025,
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
        cost_item: ITEM.premiumMoney,
        one_cost_num: 60,
        ten_cost_num: 540,
        replace_cost_item: ITEM.mergeLotteryTicket,
    })),
    s_gift: [
        // The last number is the weight of the prize.
        ...giftRows(
            WHEEL,
            [ITEM.premiumMoney, 888, 2],
            [ITEM.enhanceStone, 20, 16],
            [ITEM.callItem, 2, 12],
            [ITEM.money, 50000, 16],
            [ITEM.mergeLotteryTicket, 2, 8],
            [CHIPS, 5, 8],
            [ITEM.giftMoney, 100, 14],
            [ITEM.enhanceStone, 50, 10],
            [CHIPS, 20, 2],
            [ITEM.money, 200000, 8],
            [ITEM.callItem, 10, 4],
        ),
        ...giftRows(
            LUCKY_BOX,
            [ITEM.premiumMoney, 888],
            [CHIPS, 20],
            [ITEM.callItem, 10],
            [ITEM.mergeLotteryTicket, 5],
            [ITEM.giftMoney, 500],
        ),
        ...giftRows(PACKS, [ITEM.mergeLotteryTicket, 2], [ITEM.giftMoney, 50], [ITEM.enhanceStone, 20]),
        ...giftRows(PACKS + 1, [ITEM.callItem, 16], [ITEM.mergeLotteryTicket, 20], [ITEM.giftMoney, 1888], [ITEM.enhanceStone, 200]),
        ...giftRows(PACKS + 2, [ITEM.callItem, 32], [ITEM.mergeLotteryTicket, 40], [ITEM.giftMoney, 3888], [CHIPS, 50]),
        ...range(0, 2).flatMap(i =>
            giftRows(
                RECHARGE + i,
                [ITEM.mergeLotteryTicket, 3 + 4 * i],
                [ITEM.giftMoney, 100 * (i + 1)],
                [ITEM.callItem, 2 * (i + 1)],
                [ITEM.enhanceStone, 20 * (i + 1)],
            ),
        ),
    ],
    s_rmbpackage_lev: [99, 499, 999].map((price, i) => salePackage(26011 + i, price, `嘉年華禮包${'一二三'[i]}`)),
    s_pk_daypos_award: FLAGS.flatMap(flag =>
        rankAwards(
            RANK_TYPE.carnivalDraws,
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
