import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { JUMP } from '../../../game/constants/jumpIds';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, rankAwards, type Rows } from '../rows';

const SERVER_WAR = ACT_TYPE.serverWar;
/** The gifts of the checkpoints. */
const CHECKPOINT_GIFT = 1404000;
const RANK_GIFT = 7321000;
/** The last place of each bracket, and its share of what the first earns. */
const PLACES = [1, 2, 3, 10, 30, 50, 100],
    SHARES = [1, 0.8, 0.6, 0.4, 0.3, 0.2, 0.1];
/** The rankings of the server war, then those of the weekly war: each pays a little more. */
const RANKINGS = [RANK_TYPE.serverWar1, RANK_TYPE.serverWar2, RANK_TYPE.serverWar3, RANK_TYPE.weekWar2, RANK_TYPE.weekWar3];
const WAR_JUMP = JUMP.serverWar,
    FIRST_SOURCE = 320000;

export default {
    // A fight may be skipped from its first round on.
    s_battle_skip: [{ id: SERVER_WAR, actType: SERVER_WAR, skip_round: 1, max_skip_round: 1 }],
    s_pk_daypos_award: RANKINGS.flatMap((type, war) =>
        rankAwards(
            type,
            PLACES.map((last, i) => [last, RANK_GIFT + 10 * war + i, 0] as const),
        ),
    ),
    s_gift: [
        ...[1, 2, 4].flatMap((size, i) =>
            giftRows(CHECKPOINT_GIFT + i, [ITEM.serverWarPoints, 60 * size], [ITEM.giftMoney, 50 * size], [ITEM.godStarStone, 5 * size]),
        ),
        ...RANKINGS.flatMap((_, war) =>
            PLACES.flatMap((_, i) =>
                giftRows(
                    RANK_GIFT + 10 * war + i,
                    [ITEM.serverWarPoints, Math.round((800 + 200 * war) * SHARES[i])],
                    i < 4 ? [ITEM.callItem, 4 - i] : [ITEM.money, 20000 * (8 - i)],
                ),
            ),
        ),
    ],
    s_item_cfg: [[FIRST_SOURCE + ITEM.serverWarPoints, ITEM.serverWarPoints, WAR_JUMP, 'city_arena_png']],
} satisfies Rows;
