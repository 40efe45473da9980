// The tasks of the voyages, and how often each is offered.
import { HOUR_SECONDS } from '../../../game/constants/time';
import { giftRows, range, type Rows } from '../rows';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';

const GIFTS = 7195000;
/** Items that bring a title, by the level whose gift holds them. */
const TITLES = { 10: 88000002, 20: 88000003 };
const LEVELS = 20,
    SLOTS = 4;

/** By grade, then by marks: name, award, hours, and the least quality of the god. */
const TASKS: [grade: number, marks: number, name: string, item: number, count: number, hours: number, quality: number][] = [
    [2, 0, '採集晨露', ITEM.money, 60000, 1, 4],
    [2, 1, '護送商隊', ITEM.spiritDew, 30, 1, 4],
    [2, 2, '探查古道', ITEM.godPill, 40, 2, 4],
    [2, 3, '清剿海盜', ITEM.godMercenaryCurrency, 200, 2, 4],
    [3, 1, '尋訪隱士', ITEM.firstTotemMaterial, 40, 3, 5],
    [3, 2, '打撈沉船', ITEM.godPill, 100, 3, 5],
    [3, 3, '修復神壇', ITEM.godMercenaryCurrency, 500, 4, 5],
    [4, 1, '追捕海妖', ITEM.firstTotemMaterial, 120, 4, 5],
    [4, 2, '探索遺跡', ITEM.godMercenaryCurrency, 900, 5, 6],
    [4, 3, '鎮守天門', ITEM.premiumMoney, 200, 5, 6],
];
/** The player is asked before he gives up a task of this grade. */
const PRECIOUS = 4;

export default {
    // Supplies give the points: today's chests hold some, and the shop sells them.
    s_item_cfg: [
        [130940, ITEM.voyagePoints, JUMP.dailyTasks, 'entry_daily_png'],
        [130941, ITEM.voyagePoints, JUMP.premiumShop, 'entry_diamond_png'],
    ],
    s_voyage_need: TASKS.map(([grade, marks, name, , , hours, quality], i) => ({
        id: i + 1,
        name,
        quality: grade,
        quality_show: marks,
        gift_id: GIFTS + i + 1,
        sj_quality: quality,
        run_time: hours * HOUR_SECONDS,
        remind: grade >= PRECIOUS,
    })),
    s_gift: [
        ...TASKS.flatMap(([, , , item, count], i) => giftRows(GIFTS + i + 1, [item, count])),
        ...Object.entries(TITLES).flatMap(([level, item]) => giftRows(GIFTS + 100 + Number(level), [item, 1])),
        // What pays and hurries voyages comes with their levels.
        ...range(1, LEVELS).flatMap(level =>
            giftRows(
                GIFTS + 100 + level,
                [ITEM.idleGainItem, 1 + Math.floor(level / 5)],
                [ITEM.voyageRefreshItem, 2 + Math.floor(level / 4)],
                [ITEM.godExploreSpeedItem, 1 + Math.floor(level / 4)],
                [ITEM.voyagePoints, 3000],
            ),
        ),
    ],
    // With each level the better tasks are offered more often.
    s_voyage_refresh: range(1, LEVELS).flatMap(level =>
        range(1, SLOTS).map(slot => [
            ...[level * 10 + slot, level, slot, 0, 1, 10],
            ...TASKS.map((_, i) => Math.max(100, 1000 - 100 * i + Math.round((level - 1) * (i - 4) * 9))),
        ]),
    ),
} satisfies Rows;
