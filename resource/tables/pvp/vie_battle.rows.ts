// The vie battle: its guards, the altar that everybody may hold at once, and what the week's places earn.
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { range, rankAwards, type Rows } from '../rows';

const GUARDS = ['石門守將', '鐵壁守將', '青嵐守將', '赤焰守將', '霜刃守將', '雷鳴守將', '玄甲守將', '天罰守將', '幽冥守將', '太古守將'];
const FIRST_MAP = 4100001,
    FIRST_GIFT = 7283001,
    FIRST_BOSS = 7002,
    FIRST_ARENA = 27;
const STONE = 14400000;
/** What a guild's place brings to its auction, piece by piece. */
const AUCTIONED = 7283101;
/** What the best guilds' members with a month card get on top. */
const MONTH_CARD_GIFT = 2410019,
    MONTH_CARD_MONEY = [500, 400, 300, 200, 100];

const levelOf = (i: number) => 60 + 6 * i;
const powerOf = (i: number) => Math.round(22 * 1.0348 ** (levelOf(i) - 1)) * 1000;
/** The first win pays twice as much as the later ones. */
const giftsOf = (i: number) =>
    [2, 1].flatMap((times, n) =>
        [
            [ITEM.giftMoney, 20 + 5 * i],
            [STONE, 5 + i],
            [ITEM.money, 20000 + 5000 * i],
        ].map(([item, count]) => [FIRST_GIFT + 2 * i + n, item, count * times, 0]),
    );

export default {
    s_vie_battle: [[255, '眾生祭壇', 2, 0, 1531, 'altar_1_png', 5]],
    s_map: GUARDS.map((name, i) => [
        ...[FIRST_MAP + i, name, powerOf(i), levelOf(i), FIRST_GIFT + 2 * i, ACT_TYPE.vieGuard, FIRST_ARENA + (i % 5), 0, 0, 0, 0, 0],
        ...[FIRST_GIFT + 2 * i + 1, FIRST_BOSS + i, 0, 0, 0, 0, 30],
    ]),
    s_gift: [
        ...range(0, GUARDS.length - 1).flatMap(giftsOf),
        ...[913, 919, 127].map((item, i) => [AUCTIONED + i, item, 1, 0]),
        ...MONTH_CARD_MONEY.map((count, i) => [MONTH_CARD_GIFT + i, ITEM.giftMoney, count, 0]),
    ],
    s_pk_daypos_award: [RANK_TYPE.vieBattle, RANK_TYPE.vieGuilds].flatMap(ranking =>
        rankAwards(
            ranking,
            [1, 3, 10, 20, 50, 100].map((last, i) => [last, 1301 + i, 30] as const),
        ),
    ),
    s_toptenz_pos_auction: [
        [12601, RANK_TYPE.vieGuilds, 1, 1, AUCTIONED, 10, AUCTIONED + 1, 20, AUCTIONED + 2, 5, 0, 0, 0, 0],
        [12602, RANK_TYPE.vieGuilds, 2, 3, AUCTIONED, 6, AUCTIONED + 1, 12, AUCTIONED + 2, 3, 0, 0, 0, 0],
        [12603, RANK_TYPE.vieGuilds, 4, 10, AUCTIONED, 3, AUCTIONED + 1, 6, 0, 0, 0, 0, 0, 0],
    ],
} satisfies Rows;
