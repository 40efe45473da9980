// The vie battle: its guards, the altar that everybody may hold at once, and what the week's places earn.
import { bossFigure } from '../battle/figures.rows';
import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { giftRows, range, rankAwards, type Rows } from '../rows';

const GUARDS = ['石門守將', '鐵壁守將', '青嵐守將', '赤焰守將', '霜刃守將', '雷鳴守將', '玄甲守將', '天罰守將', '幽冥守將', '太古守將'];
const FIRST_MAP = 4100001,
    FIRST_GIFT = 7283001,
    FIRST_ARENA = 27;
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
        giftRows(
            FIRST_GIFT + 2 * i + n,
            [ITEM.giftMoney, (20 + 5 * i) * times],
            [ITEM.enhanceStone, (5 + i) * times],
            [ITEM.money, (20000 + 5000 * i) * times],
        ),
    );

export default {
    s_vie_battle: [{ id: 255, map_name: '眾生祭壇', quality: 2, gift_id: 1531, jt_url: 'altar_1_png', jifen_point: 5 }],
    s_map: GUARDS.map((name, i) => ({
        id: FIRST_MAP + i,
        ownName: name,
        battle_power: powerOf(i),
        needlev: levelOf(i),
        boss_gift: FIRST_GIFT + 2 * i,
        activity_type: ACT_TYPE.vieGuard,
        tmx_id: FIRST_ARENA + (i % 5),
        boss_show_gift: FIRST_GIFT + 2 * i + 1,
        boss_show_id: bossFigure(i),
    })),
    s_gift: [
        ...range(0, GUARDS.length - 1).flatMap(giftsOf),
        ...[ITEM.soulPosOpenCostItem, ITEM.godStarStone, ITEM.recruitTicket].flatMap((item, i) => giftRows(AUCTIONED + i, [item, 1])),
        ...MONTH_CARD_MONEY.flatMap((count, i) => giftRows(MONTH_CARD_GIFT + i, [ITEM.giftMoney, count])),
    ],
    s_pk_daypos_award: [RANK_TYPE.vieBattle, RANK_TYPE.vieGuilds].flatMap(ranking =>
        rankAwards(
            ranking,
            [1, 3, 10, 20, 50, 100].map((last, i) => [last, 1301 + i, 30] as const),
        ),
    ),
    s_toptenz_pos_auction: [
        [1, 1, 10, 20, 5],
        [2, 3, 6, 12, 3],
        [4, 10, 3, 6, 0],
    ].map(([high_pos, low_pos, num1, num2, num3], i) => ({
        id: 12601 + i,
        rank_type: RANK_TYPE.vieGuilds,
        high_pos,
        low_pos,
        gift_id1: AUCTIONED,
        num1,
        gift_id2: AUCTIONED + 1,
        num2,
        gift_id3: num3 && AUCTIONED + 2,
        num3,
    })),
} satisfies Rows;
