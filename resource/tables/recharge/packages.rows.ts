import { ITEM } from '../../../game/constants/itemTypes';
import { range, salePackage, type Rows } from '../rows';

// The packages of the recharge window come before the login: `resource/files/preload/s_rmbpackage_lev.json`. Each offer has one of its
// own here, or in a file of its feature, or else one payment would count for two.

// prettier-ignore
const FUNDS: [activity: number, price: number][] = [
    [500, 1599], [503, 1799], [504, 1999], [505, 2199], [501, 2599], ...range(506, 515).map((type): [number, number] => [type, 2599]),
];

export default {
    s_rmbpackage_lev: [
        salePackage(20, 499, '週卡'),
        salePackage(21, 999, '月卡'),
        salePackage(22, 999, '寵物卡'),
        salePackage(101, 299, '探險者特權'),
        salePackage(102, 499, '收藏家特權'),
        salePackage(103, 999, '征服者特權'),
        salePackage(106, 1499, '三項特權'),
        salePackage(104, 499, '領航者特權'),
        salePackage(105, 999, '守望者特權'),
        salePackage(107, 1299, '寵物特權'),
        salePackage(108, 999, '神器特權'),

        salePackage(31, 2999, '開服八日禮包'),
        salePackage(32, 99, '一元禮包'),
        salePackage(33, 999, '十元禮包'),
        salePackage(34, 1999, '二十元禮包'),
        salePackage(35, 4999, '五十元禮包'),

        ...[99, 199, 299, 399, 499, 699, 999].map((price, i) => salePackage(51 + i, price, `每日禮包${'一二三四五六七'[i]}`)),
        salePackage(114, 1499, '全部每日禮包'),
        salePackage(83, 99, '七彩燈每日禮包'),
        salePackage(167, 99, '七彩燈每日禮包'),
        salePackage(61, 299, '加贈禮包一'),
        salePackage(18, 999, '加贈禮包二'),
        salePackage(62, 1999, '加贈禮包三'),
        salePackage(64, 999, '加贈週卡'),
        salePackage(60, 2999, '特惠禮包一'),
        salePackage(58, 4999, '特惠禮包二'),
        salePackage(59, 9999, '特惠禮包三'),
        ...FUNDS.map(([type, price]) => salePackage(type, price, '等級基金')),
        salePackage(24001, 999, '成長基金'),
        salePackage(24002, 1999, '成長基金'),
        ...[99, 499, 999, 1999, 2999].map((price, i) => salePackage(141 + i, price, '限時儲值禮包')),

        // Three offers in each line of surprise gifts
        ...[120, 125, 130, 135, 170].flatMap(first => [99, 299, 499].map((price, i) => salePackage(first + i, price, '驚喜禮包'))),

        // Packages of the recharge window's pages
        ...[99, 299, 499].map((price, i) => salePackage(621 + i, price, `每日特惠${'一二三'[i]}`)),
        ...[499, 999, 1999].map((price, i) => salePackage(641 + i, price, `每週特惠${'一二三'[i]}`)),
        ...[999, 1999, 4999].map((price, i) => salePackage(661 + i, price, `每月特惠${'一二三'[i]}`)),
        ...[299, 499, 999].map((price, i) => salePackage(651 + i, price, `材料特惠${'一二三'[i]}`)),

        // Other features
        salePackage(37, 499, '活動禮包一'),
        salePackage(38, 999, '活動禮包二'),
        salePackage(42, 1499, '活動禮包三'),
        ...[99, 499, 999].map((price, i) => salePackage(146 + i, price, ['強化禮包', '招募禮包', '神將禮包'][i])),
        salePackage(150, 499, '光寵每日禮包'),
        salePackage(151, 499, '珍稀藏寶圖禮包', ITEM.rareTreasureMap),
        ...[499, 999, 1499, 1999, 2999].map((price, i) => salePackage(152 + i, price, `累次儲值禮包${'一二三四五'[i]}`)),
        ...[499, 999, 1999].map((price, i) => salePackage(157 + i, price, '航海特權')),
        ...[499, 999].map((price, i) => salePackage(160 + i, price, '公會補給')),
        ...[499, 999].map((price, i) => salePackage(162 + i, price, '進階任務')),
    ],
} satisfies Rows;
