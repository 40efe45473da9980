// Lotteries, wheels, golden eggs, climbing map. Prices are premium money unless an item is named; daily times HHMM.
import { fixed, GOAL, ITEM } from '#game';
import type { ByNum } from '#game';

/** Draw-result window, ms: before it may close; then, from an item's reveal, its turn into fragments and the next item. */
export const SWAP_SETTLE_CFG = fixed({
    time_for_manual_close: 3000,
    delay_of_frag_ani: 700,
    delay_of_frag_transform: 1000,
    duration_of_frag_ani: 3000,
});

// Box board

export const LOTTERY_BOX_FREE_COUNT = 3;
export const LOTTERY_BOX_COST = 400;
export const LOTTERY_BOX_RESET_COST = 500;
export const LOTTERYBOX_SPIN_TIME = 60; // ms a step
export const LOTTERYBOX_SPIN_ROUNDS = 3;

// Treasure wheel: twelve positions from 0

export const ENABLE_HAISHENBAOKU: number = 0;

export function GetTreasureGift(position: number): number {
    return [12001000, 14100101, 80, 2005007, 102, 2002008, 2000004, 13001000, 115, 2001007, 550, 2005004][position] ?? 0;
}

/** Whether a position carries the mark of a rare prize. */
export function GetTreasureFlag(position: number): boolean {
    return position === 2 || position === 9 || position === 12 || position === 13;
}

/** Item that the wheel shows in place of a won one, 0 when it shows that one itself. */
export function TreasureGifMap(itemType: number): number {
    if (itemType >= ITEM.wingRankItem && itemType <= ITEM.specialArmourRankItem && itemType !== ITEM.petRankItem)
        return ITEM.wheelRankPrize;
    return itemType >= ITEM.firstWheelLookItem && itemType <= 12007599 ? ITEM.wheelLookPrize : 0;
}

/** Prizes that open the view of their card. */
export const TREASURE_DAILY_TIDS: readonly number[] = [ITEM.firstPetActivationItem];
export const LOTTERY_TREASURE_FIFITY_SHOW = 30; // draws before fifty at once are offered
export const SEA_GOD_TREASURE_ONE = 500;
export const SEA_GOD_TREASURE_TEN = 4500;
export const SEA_GOD_TREASURE_FIFITY = 20000;

// Extra items above the bar of all draws: first draw, end, then the lengths of the bar's three segments

export const LOTTERYEX_ITEM1_INFO: readonly number[] = [1000, 2501, 1400, 100, 1];
export const LOTTERYEX_ITEM2_INFO: readonly number[] = [1000, 6441, 4940, 500, 1];
export const LOTTERYEX_PRG_X_INFO: readonly number[] = [20, 128, 214, 262]; // px, bounds of the segments
const MARK_MIDDLE = 41; // px

export function isShowLotteryExItem1(count: number): boolean {
    return count >= LOTTERYEX_ITEM1_INFO[0] && count < LOTTERYEX_ITEM1_INFO[1];
}

export function isShowLotteryExItem2(count: number): boolean {
    return count >= LOTTERYEX_ITEM2_INFO[0] && count < LOTTERYEX_ITEM2_INFO[1];
}

/** Not in use. */
export function isShowLotteryExTotal(count: number): boolean {
    return isShowLotteryExItem1(count) || isShowLotteryExItem2(count);
}

function markX([start, , ...segments]: readonly number[], count: number): number {
    let from = start,
        i = 0;
    while (i < segments.length - 1 && count > from + segments[i]) from += segments[i++];
    const x = LOTTERYEX_PRG_X_INFO,
        part = Math.max(0, Math.min((count - from) / segments[i], 1));
    return Math.floor(x[i] + part * (x[i + 1] - x[i])) - MARK_MIDDLE;
}

/** Not in use. */
export function getLotteryExItem1X(count: number): number {
    return markX(LOTTERYEX_ITEM1_INFO, count);
}

/** Not in use. */
export function getLotteryExItem2X(count: number): number {
    return markX(LOTTERYEX_ITEM2_INFO, count);
}

// Lucky lottery and lucky wheel

export const LUCKEY_LOTTERY_SPIN_TIME = 100; // ms a step
export const LUCKEY_LOTTERY_SPIN_ROUNDS = 3;
export const ROULETTE_ONE_COST = 30;
export const ROULETTE_TEN_COST = 288;
export const ROULETTE_FIFTY_COST = 1366;
export const ROULETTE_FIFTY_VIP_LEV = 6;
/** Slots of the wheel: item shown, item won, degrees of the pointer. */
export const GetRouletteShowArr: readonly number[] = [
    35008, 35009, 35010, 35011, 35012, 35013, 35020, 35014, 35015, 35016, 35017, 35018, 35019, 35021,
];
export const GetRouletteGotArr: readonly number[] = [33, 32, 34, 35, 37, 38, 102, 39, 40, 41, 43, 42, 44, 91];
export const GetOffsetRotation: readonly number[] = [
    12.81, 40.49, 68.63, 91.17, 115.02, 142.08, 166.57, 192, 217.08, 244.62, 270.17, 294.35, 320.86, 347.96,
];

// Golden eggs: two sets of six, then the big one

export const EGG_TIME_MAX = 13;
export const EGG_COST = 30;
export const EGG_GIFT_SHOW = 821499;

// Holy-beast wheel

export const HOLYBEAST_LOTTERY_REDRAW_COST_ITEM_TYPE = ITEM.giftMoney;
export const HOLYBEAST_LOTTERY_SPIN_DURATION = 3; // seconds
export const HOLYBEAST_LOTTERY_SPIN_ROUNDS = 5;
export const HOLYBEAST_LOTTERY_SPIN_CLOCKWISE = 1; // -1 turns the other way
export const HOLYBEAST_LOTTERY_USE_INTERVAL = 2; // seconds

// Group lottery, week luck, treasure draw

export const QMDB_MAX_ROUND = 30; // not in use
export const QMDB_MAX_GIFT = 6; // not in use
export const QMDB_ACT_ITEM_NUM = 1; // not in use
export const QMDB_BUY_COST = 1; // not in use
export const ENABLE_WEEK_LUCK: number = 1;
export const XLQY_END_TIME = 2300;
const XLQY_TYPES = [11, 12, 13, 14, 15, 21, 22, 23, 24, 25];
const ofTypes = (value: (i: number) => number): ByNum<number> => Object.fromEntries(XLQY_TYPES.map((type, i) => [type, value(i)]));
/** Price of 1, 10 and 50 treasure draws, and the gift that lists the prizes, by lottery type. */
export const LOTTERY_XLQY_ONE = ofTypes(() => 100);
export const LOTTERY_XLQY_TEN = ofTypes(() => 950);
export const LOTTERY_XLQY_FIFITY = ofTypes(() => 4500);
export const LOTTERY_XLQY_INFO = ofTypes(i => 7291001 + (i % 5));

// Climbing map (DXT) and its second run (FSB)

export const ENABLE_DXT: number = 1;
export const DXT_OPEN_LEV = 100;
export const DXT_OPEN_DAY = 10;
export const DXT_OPEN_TIME = 2100;
export const DXT_CLOSE_TIME = 2115;
export const ENABLE_FSB: number = 1;
export const FSB_OPEN_LEV = 100;
export const FSB_OPEN_DAY = 10;
export const FSB_BEGIN_TIME = 2100;
export const FSB_END_TIME = 2115;
export const FSB_OPEN_WEEK: readonly number[] = [0, 1, 3, 5]; // 0 Sunday
/** Rank achievement by weekday. */
export const FSB_RANK_TYPE_BY_DAY: ByNum<number> = {
    0: GOAL.sundayClimb,
    1: GOAL.mondayClimb,
    3: GOAL.wednesdayClimb,
    5: GOAL.fridayClimb,
};
/** Categories of the goals for the score: the first run's, then those of the second run's days. */
export const CLIMB_GOALS: readonly number[] = [159, 1594, 1595, 1596, 1597];
export const ACT_COUNT_DOWN_TIME = 15000; // ms before the close of an event
export const DXT_CHALLENGE_CD = 3; // seconds
export const DXT_SPEED = 1; // not in use
export const DXTMOSSCALE = 80; // percent
/** Other players wanted on the map. */
export const DXT_REQ_NUM_DISPLAY = 15;
export const FSB_REQ_NUM_DISPLAY = 15;
export const DXTPLAYER_UPD_CD = 30; // seconds to the first request for them
/** Factor of all further waits, on every map: minutes after players came, quarters of a minute after none. */
export const PLAYER_UPD_CD = 20;
export const SKIP_OPEN_LEV_GOD_WAR = 100;

// Least scores for the rankings

export const DXT_RANK_DAILY_LIMIT = 700;
export const DXT_RANK_WEEK_LIMIT = 2000;
export const FSB_RANK_DAILY_LIMIT = 2000;
export const SSJS_JF_LIMIT = 30; // altar activity: players, then guilds; not in use
export const SSJS_BP_LIMIT = 30;
/** Extra gift of month-card holders, by the highest place of an award row. */
export const SSJS_RANK_MONTHCARD_AWARD: ByNum<number> = { 1: 2410019, 2: 2410020, 3: 2410021, 4: 2410022, 6: 2410023, 11: 2410023 };
/** The two runs of the climb. */
export const CLIMB = { first: 1, second: 2 } as const;
export type ClimbRun = (typeof CLIMB)[keyof typeof CLIMB];

/** States of a boss there. */
export const CLIMB_BOSS = { free: 0, fighting: 1, beaten: 2 } as const;
