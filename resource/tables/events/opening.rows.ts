// The first eight days of a server, and the rankings by what players have spent or done.
import { activityRow, GREAT_RANKING_GIFTS, range, rankAwards, type Rows } from '../rows';

const [MONEY, GIFT_MONEY, STONE, TICKET, CALL, BOX] = [101, 102, 14400000, 127, 50001, 8003];
const gift = (id: number, ...items: number[][]) => items.map(([type, count]) => [id, type, count, 0]);

const RANKING = { icon: 'cup_png' };
/** Rank type, title, and the least count that takes part. */
const ACTIONS: [rankType: number, title: string, least: number, gift: number][] = [
    [180, '招募排行', 20, 2240005],
    [181, '招募排行', 20, 2240105],
    [185, '寶石排行', 30, 2240305],
    [182, '狩獵排行', 30, 2240205],
    [186, '寶庫排行', 1, 2240405],
    [184, '寶箱排行', 2, 2240505],
    [183, '符文排行', 30, 2240605],
];
/** For a ranking that asks for nothing but time. */
const SMALL_GIFTS = 1301;
const PLACES = [1, 3, 10, 20, 50, 100],
    TIMES_LEAST = [10, 6, 4, 2.5, 1.5, 1];

const brackets = (least: number, firstGift = GREAT_RANKING_GIFTS) =>
    PLACES.map((last, i) => [last, firstGift + i, Math.ceil(least * TIMES_LEAST[i])] as const);

export default {
    bus_list_ser: [
        activityRow(29001, 1, { title: '開服首領', icon: 'horn_png', page: 1 }),
        activityRow(2501, 1, {
            title: '等級衝刺',
            icon: 'book_green_png',
            text: '提升隊伍等級，領取成長好禮。',
            step: '隊伍達到{0}級',
            own: '目前{0}級',
            goTo: 16,
        }),
        activityRow(2502, 1, {
            title: '戰力飛升',
            icon: 'sword_png',
            valueAs: 1,
            text: '戰力越高，獎勵越豐厚。',
            step: '戰力達到{0}',
            own: '目前戰力{0}',
            goTo: 401,
        }),
        activityRow(2503, 1, {
            title: '鍛造大師',
            icon: 'anvil_png',
            text: '活動期間合成裝備，累計領獎。',
            step: '合成裝備{0}次',
            own: '已合成{0}次',
            goTo: 2,
        }),
        activityRow(2110, 1, {
            title: '全服招募',
            icon: 'card_orange_png',
            isNew: true,
            page: 3,
            text: '全服一起招募夥伴，人人有獎。',
            step: '全服招募{1}次，自己招募{0}次',
            own: '自己已招募{0}次',
            goTo: 404,
        }),
        activityRow(2030, 1, {
            title: '全民儲值',
            icon: 'diamond_png',
            page: 3,
            valueAs: 7,
            text: '儲值的人越多，大家的獎勵越好。',
            step: '全服{0}人達成，自己也達標',
            own: '',
            goTo: 12,
        }),
        activityRow(131, 1, { title: '開服特賣', icon: 'ticket_png', page: 6, text: '開服八天限定，每天補貨。' }),
        ...ACTIONS.map(([type, title]) => activityRow(-type, 1, { ...RANKING, title })),
        activityRow(2506, 1, { title: '神將集結', icon: 'card_orange_png', step: '擁有{0}位神將', own: '已有{0}位' }),
        activityRow(-32, 12, {
            ...RANKING,
            title: '戰力排行',
            isFixed: true,
            page: 1,
            valueAs: 1,
            ranking: ['戰力', '提升戰力，爭奪榜首。', '戰力達到{0}可獲參與獎', '戰力達到{0}', '榜首專屬獎勵'],
        }),
        activityRow(10470, 2, {
            title: '年獸餘威',
            icon: 'flag_png',
            text: '完成目標，領取挑戰年獸的門票。',
            step: '擊敗首領{0}次',
            own: '已擊敗{0}次',
            goTo: 35,
        }),
        activityRow(10485, 2, { ...RANKING, title: '消費排行', page: 1 }),
        activityRow(10486, 2, { ...RANKING, title: '積分排行', page: 1 }),
        activityRow(710, 5, {
            title: '累計儲值',
            icon: 'diamond_png',
            text: '累計的儲值都算在內，達標就能領取豪禮。',
            step: '累計儲值${0}',
            own: '已儲值${0}',
            goTo: 12,
        }),
    ],
    s_pk_daypos_award: [
        ...ACTIONS.flatMap(([type, , least]) => rankAwards(type, brackets(least))),
        ...range(1, 2).flatMap(set => rankAwards(107, brackets(10000), set)),
        ...range(1, 4).flatMap(set => rankAwards(108, brackets(3000, SMALL_GIFTS), set)),
    ],
    s_gift: [
        ...PLACES.flatMap((_, i) =>
            gift(
                GREAT_RANKING_GIFTS + i,
                [GIFT_MONEY, [5000, 3000, 2000, 1200, 800, 500][i]],
                [CALL, [20, 12, 8, 5, 3, 2][i]],
                [MONEY, 1000000 - 150000 * i],
            ),
        ),
        ...ACTIONS.flatMap(([, , , id]) => gift(id, [GIFT_MONEY, 100], [TICKET, 2], [STONE, 30], [MONEY, 100000])),
        ...[1772004, 1772104].flatMap(id => gift(id, [CALL, 3], [STONE, 60], [MONEY, 300000])),
        ...[1771004, 1771304, 1771404, 1771104].flatMap(id => gift(id, [GIFT_MONEY, 200], [BOX, 3], [MONEY, 200000])),
    ],
    // The opening sale: 131 and what it sells, for premium money.
    s_shop: [
        [131001, '召喚令', 1103, 0, 3, 100, 200, 280, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [131002, '強化石×10', 1101, 0, 20, 100, 15, 20, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [131003, '金幣寶箱', 1104, 0, 10, 100, 20, 30, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [131004, '材料寶箱', 1105, 0, 10, 100, 40, 50, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
        [131005, '重生石', 1139, 0, 5, 100, 60, 80, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0],
    ],
} satisfies Rows;
