// Time-limited events: server opening, rankings, festival, season pass, merged servers, weekly activities, altar, year event.
import { GOAL, RANK_TYPE, ITEM, entryAt, fixed, JUMP } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

// Eight days after the opening of a server

export const ENABLE_TOP_ACT_RANK: number = 1;

/** Top activity of a day; no day has one. */
export function GetActIdByDay(_day: number): number {
    return 0;
}

export const MAIN_RANK_SETTLE_TIME = 82800; // second of the day, as the next
export const LJHD_SETTLE_TIME = 82800;
export const SVR_BOSS_OPEN_LEV = 20;
/** Background of each group of the eight-day windows. */
export const EIGHT_ACT_GROUP_BG_INFO: ByNum<string> = {
    1: 'q8_bg060_2_png',
    2: 'q8_bg060_11_png',
    3: 'q8_bg060_2_png',
    4: 'q8_bg060_13_png',
    5: 'q8_bg060_12_png',
};

/** Not in use. */
export function getEightActGroupBgRes(group: number): string {
    return EIGHT_ACT_GROUP_BG_INFO[group] ?? EIGHT_ACT_GROUP_BG_INFO[1];
}

/** Look of a rank row by place; the last entry serves all further places, which have no badge. */
export const RANK_UI_CFG = fixed({
    badge: ['vxwd377_1_png', 'vxwd377_2_png', 'vxwd377_3_png'],
    bg: ['vxbg1438_3_png', 'vxbg1438_4_png', 'vxbg1438_5_png', 'q8_bg034_png'],
    color: [0xfff97e, 0xadddff, 0xffcda9, 0x8d4a13],
    strokeColor: [0x9f5d07, 0x24499d, 0x884331, 0],
    stroke: [2, 2, 2, 0],
});

// Participation gift of each top-ten ranking, and what it takes: a map for rank type 47, a number for the others

export const tToptenzParticipationAward: ByNum<number> = {
    [RANK_TYPE.stages]: 1830003,
    [RANK_TYPE.petPoints]: 1830103,
    [RANK_TYPE.godPoints]: 1830203,
    [RANK_TYPE.jewels]: 1830303,
    [RANK_TYPE.runes]: 1830403,
    [RANK_TYPE.equipment]: 1830503,
    [RANK_TYPE.power]: 1830603,
    [RANK_TYPE.mounts]: 1830703,
    [RANK_TYPE.talismans]: 1830803,
    [RANK_TYPE.weapons]: 1830903,
    [RANK_TYPE.wings]: 1831003,
    [RANK_TYPE.formations]: 1831103,
    [RANK_TYPE.beasts]: 1831203,
    [RANK_TYPE.states]: 1831303,
    [RANK_TYPE.maids]: 455408,
    [RANK_TYPE.warBooks]: 455410,
    [RANK_TYPE.godSpears]: 455409,
    [RANK_TYPE.lineages]: 455407,
    [RANK_TYPE.specialArmours]: 455411,
};
export const tToptenzParticipationAwardCondition: ByNum<number> = {
    [RANK_TYPE.stages]: 200030,
    [RANK_TYPE.petPoints]: 6000,
    [RANK_TYPE.godPoints]: 6000,
    [RANK_TYPE.jewels]: 40,
    [RANK_TYPE.runes]: 60,
    [RANK_TYPE.equipment]: 1000000,
    [RANK_TYPE.power]: 15000000,
    [RANK_TYPE.mounts]: 9,
    [RANK_TYPE.talismans]: 9,
    [RANK_TYPE.weapons]: 9,
    [RANK_TYPE.wings]: 9,
    [RANK_TYPE.formations]: 9,
    [RANK_TYPE.beasts]: 9,
    [RANK_TYPE.states]: 9,
    [RANK_TYPE.maids]: 9,
    [RANK_TYPE.warBooks]: 9,
    [RANK_TYPE.godSpears]: 9,
    [RANK_TYPE.lineages]: 9,
    [RANK_TYPE.specialArmours]: 9,
};

// Award sets of two rank lists by open day

interface DayGift {
    readonly startTime: number;
    readonly endTime: number;
    readonly giftType: number;
}
export const XYLZ_RANK_GIFT: readonly DayGift[] = [
    { startTime: 13, endTime: 24, giftType: 1 },
    { startTime: 25, endTime: 36, giftType: 2 },
    { startTime: 37, endTime: 9999999, giftType: 3 },
];
export const XLQY_RANK_GIFT: readonly DayGift[] = [
    { startTime: 13, endTime: 24, giftType: 1 },
    { startTime: 25, endTime: 36, giftType: 2 },
    { startTime: 37, endTime: 9999999, giftType: 3 },
];

export function GetXylzRankGift(openDay: number): number | undefined {
    return XYLZ_RANK_GIFT.find(g => openDay >= g.startTime && openDay <= g.endTime)?.giftType;
}

export function GetXlqyRankGift(openDay: number): number | undefined {
    return XLQY_RANK_GIFT.find(g => openDay >= g.startTime && openDay <= g.endTime)?.giftType;
}

// Rankings by what players have spent or done

/** Rank type of each activity type, and the other way round. */
export const CUMULATIVE_ACT2RANK: ByNum<number> = {
    2300: 182,
    2301: 180,
    2302: 181,
    2303: 183,
    2304: 184,
    2305: 185,
    2306: 186,
    10485: 107,
    10486: 108,
};
export const CUMULATIVE_RANK2ACT: ByNum<number> = Object.fromEntries(
    Object.entries(CUMULATIVE_ACT2RANK).map(([act, rank]) => [rank, Number(act)]),
);

// Festival

export const FEST_ACT_INDEX_GIFTS: readonly number[] = [
    3001007, 3001008, 3001009, 3000007, 3000008, 3000009, 3002007, 3002008, 3002009, 3003007, 3003008, 3003009,
];
export const GM_RE_UNIT = 1; // px that reward strips move in 100 ms
export const FEST_ACT_RECHARGE_LEV = 10; // currency units between two rewards
/** The lottery's prizes. The grand prize is written once the server has named it. */
export const FEST_ACT_LOTTERY_GIFTS: { itemType: number; pos: number; num: number }[] = [
    { itemType: 3001009, pos: 1, num: 100 },
    { itemType: ITEM.festivalPrize, pos: 2, num: 1 },
    { itemType: 3000009, pos: 3, num: 100 },
    { itemType: 3001006, pos: 4, num: 100 },
    { itemType: ITEM.festivalPrize, pos: 5, num: 1 },
    { itemType: 3002009, pos: 6, num: 100 },
    { itemType: ITEM.festivalPrize, pos: 7, num: 1 },
    { itemType: 3003009, pos: 8, num: 100 },
    { itemType: 3003006, pos: 9, num: 100 },
    { itemType: ITEM.festivalPrize, pos: 10, num: 1 },
];
export const FEST_ACT_LOTTERY_GRAND_POS = 10;
export const FEST_ACT_LOTTERY_RANK_TIMES = 10; // draws for the ranking

/** Hour at which the recharge ranking next refreshes: noon, then every hour. */
export function FEST_ACT_RECHARGE_RANK_TIME(hour: number): number {
    return hour < 12 ? 12 : hour + 1;
}

/** Hours in which a ranking hides the places that nobody holds: the current one, and that of the period before. */
export const FEST_ACT_RECHARGE_RANK_NO_RANK_TIME: readonly number[] = [23];
export const FEST_ACT_RECHARGE_PRERANK_NO_RANK_TIME: readonly number[] = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];

// Swjl event, season pass, god-king way

export const SWJL_CFG = fixed({
    buy_login_cost: [
        [0, 0],
        [100, 5888],
        [100, 10888],
    ], // item, amount by purchases made
    open_lottery_floor: 250, // to pass
    lottery_roll_time: 200, // ms a step
    lottery_preroll_times: 2,
    lottery_stop_times: 1000, // ms
    lottery_canskip_num: 10,
    lottery_rank_times: 25,
    luckey_box_gift: 2883025,
});
export const GOD_KING_CFG = fixed({
    open_lev: 80,
    open_day: 15,
    rmbPkgId: 1,
    rmbPkgGiftId: 700111,
    rmbPkgExtraGiftId: 700112,
    expItemId: ITEM.seasonPassExp,
    swlExpCostItem: ITEM.premiumMoney, // for a point of experience
    swlExpPrice: 100,
    ruleStrId: TEXT.seasonPassRules,
    dailyGiftAchieveType: 0 as number, // 0: no daily gift
    actBeginTime: 0,
});
/** God-trial floors to pass. */
export const GOD_KING_WAY_SHOP_OPEN_FLOOR = 250;
export const GOD_KING_WAY_EXPEDITION_OPEN_FLOOR = 250;
export const GOD_KING_WAY_SENDAI_MAP_EXT_1_OPEN_FLOOR = 250;
export const GOD_KING_WAY_SENDAI_MAP_EXT_2_OPEN_FLOOR = 250;
export const GOD_KING_WAY_SENDAI_MAP_EXT_3_OPEN_FLOOR = 250;
export const GOD_KING_WAY_SENDAI_MAP_OPEN_FLOOR = 250;
export const GOD_KING_ALTAR_OPEN_FLOOR = 250;
export const GOD_KING_ALTAR_CFG = fixed({ day_call_limit: 1, max_extra_lottery_num: 1000, extra_lottery_gift: 2690006 });

// Merged servers

export const MIX_FUND_INVEST_COST = 1888; // premium money, as all these
export const MIX_ROULETTE_ONE_COST = 50;
export const MIX_ROULETTE_TEN_COST = 450;
export const MIX_ROULETTE_FIFTY_COST = 2100;
export const MIX_ROULETTE_FIFTY_VIP_LEV = 6;

/** Gift that holds the ring's prizes on a day since the merge, from 1. */
export function GetMixRingGift(kind: number, index: number): number {
    if (index < 1 || index > 12) return 0;
    return kind === 1 ? 506849 + index : kind === 2 ? 507499 + index : 0;
}

/** Grade of a prize of the ring. */
export function GetItemRank(itemType: number): number {
    const series = Math.floor(itemType / 100),
        piece = itemType % 100;
    return piece < 5 || piece > 18 ? 0 : (({ 8009: 9, 8010: 10, 8011: 11, 8013: 13 } as Record<number, number>)[series] ?? 0);
}

/** Degrees at which the pointer rests on a prize. */
export function GetMixRot(index: number): number | undefined {
    return [22.88, 71.7, 113.66, 161.49, 204.31, 250.02, 290.81, 338.43][index];
}

// Weekly activities and recruitment

export const WEEK_RANK_DELAY_TIME = 1200; // seconds of settling
export const WEEK_ACT_RANK_IMG = fixed({ img: 'vxbg943_12_png', txt: '召喚排名' });
export const WEEK_EXPEDITION_ACT_RANK_IMG = fixed({ img: 'vxbg943_12_png', txt: '探險排名' });

// Exchange king

/** Cards to earn: achievement type, place in the list, where they come from. */
export const OrdinSJExcite: ByNum<readonly [achieveType: number, order: number, source: string]> = {
    24100013: [GOAL.godsEarned + 8, 1, '首次儲值獲得'],
    24100001: [GOAL.godsEarned + 5, 2, '高級招募獲得'],
    24100003: [GOAL.godsEarned + 6, 3, '高級招募獲得'],
    24100004: [GOAL.godsEarned + 7, 4, '高級招募獲得'],
    24000001: [GOAL.godsEarned + 1, 5, '諸神召喚獲得'],
    24000002: [GOAL.godsEarned + 2, 6, '諸神召喚獲得'],
    24000003: [GOAL.godsEarned + 3, 7, '諸神召喚獲得'],
    24000004: [GOAL.godsEarned + 4, 8, '諸神召喚獲得'],
};

export function GetTypeIdPos(cardType: number): number {
    return OrdinSJExcite[cardType]?.[1] ?? 0;
}

export const DAILY_GIFT_PRICE = 880;

// Tasks, missed rewards, login gifts, year event

/** Title of the rows of an activity and where their button leads. */
export const ACTIVE_TASK_TITLE: ByNum<{ readonly goId: number; readonly titleId: number }> = {
    746: { goId: JUMP.exploration, titleId: TEXT.goalDispatchGods },
    747: { goId: JUMP.dailyBosses, titleId: TEXT.goalBeatBosses },
    748: { goId: JUMP.trialHub, titleId: TEXT.goalPassTrialFloors },
};
export const ACT_REDOS: readonly number[] = [281, 282, 283];

/** Gift of each login day, from 1. */
export function GetDayGift(): number[] {
    return Array<number>(9).fill(200);
}

export const YEAR_FUND = 1888;
export const YEAR_BOSS_DAILY_NUM = 10;
export const YEAR_BOSS_COST_ITEM = ITEM.yearBossCostItem;
export const YEAR_BOSS_COST_NUM = 1;
export const YEAR_BOSS_LONG = 8640000; // seconds; an event that runs longer has no countdown

// Fortune cat, by draws made

export const CAT_MAX_NUM = 10;

export function GetCatCost(draws: number): number {
    return entryAt([2380, 8880, 18880, 28880, 38880, 48880, 68880, 78880, 88880, 138880], draws);
}

export function GetCatVipNeed(draws: number): number {
    return entryAt([5, 6, 7, 8, 9, 10, 10, 11, 11, 12], draws);
}

/** Draws at which the badge changes, and the badges. */
export const CAT_NORMAL_SHOW_VIP: readonly number[] = [1, 2, 3, 4, 5, 7, 9]; // not in use
/** Not in use. */
export const CAT_NORMAL_SHOW_URL: readonly string[] = [
    'wld_wd00333_6_png',
    'wld_wd00333_7_png',
    'wld_wd00333_8_png',
    'wld_wd00333_9_png',
    'wld_wd00333_10_png',
    'wld_wd00333_11_png',
    'wld_wd00333_12_png',
];

// Altar activity. Lists of times hold hour and minute of each daily window; GQ stands for the guard fights.

export const ENABLE_SSJS: number = 0;
export const SSJS_OPEN_LEV = 60;
export const SSJS_OPEN_SER_DAY = 4;
export const SSJS_OPEN_TIME_LIST: readonly number[] = [12, 30, 19, 0];
export const SSJS_CLOSE_TIME_LIST: readonly number[] = [13, 0, 19, 30];
export const SSJS_OPEN_GQ_TIME_LIST: readonly number[] = [12, 30, 19, 0];
export const SSJS_CLOSE_GQ_TIME_LIST: readonly number[] = [13, 0, 19, 30];
export const SSJS_SD_VIP_LEV = 6; // sweep
export const SSJS_SY_TIME = 180; // seconds for each score of a held altar
export const SSJS_XZ_TIME = 180; // seconds between two attacks

/** Price of one more fight after so many bought ones. */
export function GET_SSJS_BUY_FIGHT_NUM_PRICE(bought: number): number {
    return entryAt([50, 50, 100], bought);
}

/** The arena tells places as values that rise: the first as 5000. The same function turns them back. */
export const arenaValue = (place: number): number => 5001 - place;

/** Groups of activities with a window of their own, in `bus_list_ser`; 7 to 10 are pages of the recharge window. */
export const EVENT_GROUP = {
    /** A server's first eight days. */
    opening: 1,
    festival: 2,
    mergedServers: 3,
    firstRecharge: 4,
    totalRecharge: 5,
};
