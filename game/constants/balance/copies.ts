// Team copies, expedition, god trial, mines, dart escort, dice boards, voyages. Prices are premium money unless an item stands beside them.
import { ACT_TYPE, entryAt, fixed, FORM_TYPE, ITEM, SerTimeMgr } from '#game';
import type { ByNum, XY } from '#game';
import { TEXT } from '#texts';

// Rooms of team copies; times in ms

export const CT_AUTO_JOIN_CD = 3000;
export const CT_AUTO_START_CD = 60000;
export const CT_FULL_START_CD = 3000;
export const UPD_ROOM_CD = 10000;
/** How many a room seats; a couple's only the two. */
export const ROOM_SEATS = 3;
export const roomSeats = (activityType: number): number => (activityType === ACT_TYPE.marriageCopy ? 2 : ROOM_SEATS);
export const MISSION_TEAM_CFG = fixed({ REQ_PLAYER_DELAY: 1000, EXCLUDING_COPY_TYPE: [] as number[] });

/** Rooms listed for an activity type. */
export function TEAM_MAX_COUNT(activityType: number): number {
    return (
        (
            {
                [ACT_TYPE.teamCopy]: 5,
                [ACT_TYPE.guildCopy]: 5,
                [ACT_TYPE.seniorTeamCopy]: 5,
                36: 10,
                [ACT_TYPE.marriageCopy]: 10,
            } as Record<number, number>
        )[activityType] ?? 30
    );
}

/** Hours (HHMMSS, both ends included) of double and of threefold rewards. */
export const TEAM_DOUBLE_HHMMSS: readonly (readonly number[])[] = [[0, 235959]];
export const TEAM_THIRD_HHMMSS: readonly (readonly number[])[] = [
    [120000, 135959],
    [200000, 215959],
];

// Elite copy, expedition

export const ELITE_FIRST_MAP = 8700000;
export const ELITE_COPY_SHOW_GIFT_ID = 2559999;
export const ELITE_COPY_DAY_NUM = 2;
/** Battle positions in the order in which they are filled. */
export const EXPEDITION_POS_SORT: readonly number[] = [7, 9, 2, 4, 6, 10, 1, 5];
export const EXPEDITION_NUM = 8;
export const GM_EXPEDITION_OPENLEV = 55; // not in use
/** God-trial floor above which the expedition opens. */
export const GM_EXPEDITION_SENDAI_LIMIT = 150;
export const GM_EXPEDITION_MAX_CHAPTER_PER_DAY = 5;
export const GM_EXPEDITION_SKIP_BATTLE_ROUND = 0; // not in use
export const GM_EXPEDITION_SKIP_OPEN_NUM = 50;

// God trial: towers by activity type, 60 and the element towers 62 to 64

/** Open day from which the trial is held across servers. */
export const SENDAI_SIGN_UP_DAY = 10;
/** Tower maps from which two and three teams fight. */
export const SENDAI_OPEN_TWO_POS_FLOOR = 6001200;
export const SENDAI_OPEN_THREE_POS_FLOOR = 6001300;
export const SENDAI_END_TIME = 1800; // seconds of settling
export const SENDAI_SWEEP_FLOOR = 6000800;
/** First floors with a reward, then one every so many floors. */
export const SENDAI_NEW_GIFT_FLOOR: ByNum<readonly number[]> = {
    [ACT_TYPE.godTrial]: [30, ACT_TYPE.godTrial, 90, 120, 150, 200],
    [ACT_TYPE.fireTrial]: [150, 300, 450, 600, 750, 900],
    [ACT_TYPE.waterTrial]: [150, 300, 450, 600, 750, 900],
    [ACT_TYPE.woodTrial]: [150, 300, 450, 600, 750, 900],
    [ACT_TYPE.expedition]: [200],
};
export const SENDAI_NEW_GIFT_INTERVAL: ByNum<number> = {
    [ACT_TYPE.godTrial]: 50,
    [ACT_TYPE.fireTrial]: 100,
    [ACT_TYPE.waterTrial]: 100,
    [ACT_TYPE.woodTrial]: 100,
    [ACT_TYPE.expedition]: 100,
};
export const SENDAI_SWEEP_GIFT: readonly number[] = [2870001];
export const SENDAI_SWEEP_PREVIEW_GIFT = 2870002;
export const ELEMENT_SENDAI_PREVIEW_LEV: number = 250; // floors
export const ELEMENT_SENDAI_OPN_LEV: number = 250;
/** The formations of the element towers, and the element that may stand in them. */
export const ELEMENT_TOWERS: Readonly<Record<number, { formation: number; element: number }>> = {
    [ACT_TYPE.fireTrial]: { formation: FORM_TYPE.trialFire, element: 1 },
    [ACT_TYPE.waterTrial]: { formation: FORM_TYPE.trialWater, element: 2 },
    [ACT_TYPE.woodTrial]: { formation: FORM_TYPE.trialWood, element: 3 },
};
export const ELEMENT_SENDAI_PLAYTWEENG_TIME = 2000; // ms; not in use
export const GOD_TRIAL_BEHELP_COUNT = 3; // a day, as the next
export const GOD_TRIAL_HELP_COUNT = 5;

/** Season ladder: shares of beaten players in percent, the best first; 100 is the first place. */
export const SLCB_GIFT: readonly number[] = [100, 99, 95, 90, 85, 75, 50, 20];
/** Gift of the first place: by season of a new server, and in later seasons by tier. */
export const SLCB_TOP_GIFT: readonly number[] = [2440500, 2440000, 2440050, 2440100];
export const SLCB_RANK_GIFT: readonly number[] = [2440108, 2440200, 2440210, 2440220, 2440230, 2440240, 2440250, 2440260, 2440270];

// Mines

export const MINE_OPEN_LEV = 100;
/** Open day, or day since a merge of servers. */
export const MINE_OPEN_DAY = 25;
export const MINE_OPEN_MIX_DAY = 1;
export const MINE_MINING_MAX_MINUTE = 720;
export const MINE_MINING_MIN_MINUTE = 60;
export const MINE_OCCUPY_CD_MINUTE = 1440;
export const MINE_EXPEL_CD_MINUTE = 1440;
export const MINE_BLOCK_CD_MINUTE = 1440;
export const MINE_BE_BLOCKED_TIME_MINUTE = 60;
/** Price of each started minute of a cool-down. */
export const MINE_OCCUPY_CD_PRICE_MINUTE = 5;
export const MINE_EXPEL_CD_PRICE_MINUTE = 5;
export const MINE_BLOCK_CD_PRICE_MINUTE = 5;
export const MINE_ROB_MAX = 6; // a day
export const MINE_ROB_PROTECT_MINUTE = 60;
export const MINE_ROB_ITEM_MINUTE = 60;
export const MINE_EXPEL_PERCENT = 0.5; // part of the predicted income
export const MINE_BUY_MAX = 3;
/** Recharge package of the privilege, and the shop refreshes it adds. */
export const MINE_PRIVALEGE_RMB_LEV = 179;
export const MINE_PRIVALEGE_REFRESH_TIMES = 5;
/** Keys of the mines' red dot: a gift of the privilege, the own mine, the shop's refresh. */
export const MINE_DOT = { privilege: 0, canGet: 1, shop: 2 } as const;
/** Bonus by the mines that one guild holds in an area. */
export const MINE_AREA_BUFF: readonly string[] = ['0%', '0%', '0%', '50%', '52%', '54%', '56%', '58%', '60%', '62%'];
/** Look of a mine by quality. */
export const MINE_BG_IMG_RES: ByNum<string> = {
    1: 'vxbg1987_1_png',
    2: 'vxbg1987_2_png',
    3: 'vxbg1987_3_png',
    4: 'vxbg1987_4_png',
    5: 'vxbg1987_5_png',
    6: 'vxbg1987_6_png',
};
export const MINE_BG_EFF_RES: ByNum<string> = { 1: 'ks_1', 2: 'ks_2', 3: 'ks_3', 4: 'ks_4', 5: 'ks_5', 6: 'ks_6' };

// Dart escort: activity type 57 escorts, 58 robs, 100 refreshes

export const PER_CIRCLE_COST_TIME = 60; // seconds
export const PER_CIRCLE_WAIT_COST_TIME = 30;
export const DART_BUY_ROB_MAX_AMOUNT = 10;
export const DART_BUY_REFRESH_MAX_AMOUNT = 10;
export const DART_BUY_REFRESH_COST = 88;
export const SHIP_DART_BUY_RESET_NUM = 1;
export const DART_ONE_KEY_VIP_LEV = 6;

// Values that hold until the server has told the player's counts and ship

export const DART_DFT_VAL = 5;
export const DART_REFRESH_DFT_VAL = 10;
export const DART_ROB_DFT_VAL = 10;
export const DART_DFT_QUA = 1; // not in use

/** Windows of double reward, HHMM, the end excluded. */
export const DART_DOUBLE_INFO: ByNum<readonly number[]> = { 1: [1200, 1359], 2: [2000, 2159] };
/** Money from a team level on, by quality of the ship. */
export const DART_LEV_MONEY_INFO: ByNum<readonly number[]> = { 65: [46500, 62000, 77500, 108500, 217000] };
/** Part of that money that a robber takes, in ten-thousandths. */
export const DART_PER_ROB_MIN_VAL = 1000;
export const DART_PER_ROB_MAX_VAL = 1500;
/** Extra reward of the best ship: its image and amount. */
export const DART_GOLD_EXTRA_INFO: Readonly<Record<string, readonly number[]>> = { vxbg1626_png: [200] };

/** Chance of a boss on a circle, in ten-thousandths: there is none. */
export function GetDartCircleBossRate(_circle: number): number {
    return 0;
}

/** Circles of a ship by quality. */
export function getDartCircleNum(quality: number): number {
    return entryAt([2, 4, 6, 8, 10], quality - 1);
}

/** From what another player's ship is animated. Not in use. */
export function getDartRandData(quality: number): { circle: number; timestamp: number } {
    return { circle: getDartCircleNum(quality), timestamp: SerTimeMgr.Ins.NowRelSec };
}

/** Price of all circles that are left. */
export function getDartOneKeyCost(circlesLeft: number): number {
    return 100 * Math.max(1, Math.min(circlesLeft, 10));
}

const DART_POINTS: readonly XY[] = [
    { x: 175, y: 180 },
    { x: 435, y: 230 },
    { x: 203, y: 720 },
    { x: 543, y: 566 },
    { x: 746, y: 355 },
    { x: 847, y: 173 },
    { x: 1114, y: 317 },
    { x: 1361, y: 720 },
    { x: 1632, y: 777 },
    { x: 2058, y: 731 },
    { x: 1803, y: 222 },
];

/** Point of the dart map where a circle begins. */
export function getDartSrcPosInfo(circle: number): XY {
    return entryAt(DART_POINTS, circle);
}

// Dice boards: their squares, the money spent for a free dice, then both cards

export const DICE_SQUARES = 26;
export const DICE_NUM_COST = 100;
export const DICE_NUM_COST2 = 500;
export const DICE_CARD1_COST_ITEM = ITEM.giftMoney;
export const DICE_CARD1_COST_NUM = 688;
export const DICE_CARD2_COST_ITEM = ITEM.premiumMoney;
export const DICE_CARD2_COST_NUM = 1888;
export const DICE_CARD1_COST_ITEM2 = ITEM.giftMoney;
export const DICE_CARD1_COST_NUM2 = 688;
export const DICE_CARD2_COST_ITEM2 = ITEM.premiumMoney;
export const DICE_CARD2_COST_NUM2 = 1888;

// Voyages

export const GOD_EXPLORE_EXP_NUM = 3000; // points that a voyage takes
export const GOD_EXPLORE_EXP_MAX = 15000;
/** Seconds left at which a voyage ends free; an item ends it at once, or money for each step of seconds. */
export const GOD_EXPLORE_FREE_TIME = 1200;
export const GOD_EXPLORE_SPEED_ITEM = ITEM.godExploreSpeedItem;
export const GOD_EXPLORE_SPEED_TIME_NUM = 1200;
export const GOD_EXPLORE_SPEED_EMOEY_NUM = 20;
/** Refreshes: free ones a day, then so many of item 941, then money. */
export const GOD_EXPLORE_REFRESH_FREE_MAX = 10;
export const GOD_EXPLORE_REFRESH_NUM = 1;
export const GOD_EXPLORE_REFRESH_EMOEY_NUM = 88;
/** Texts of a privilege level. */
export const VOYAGE_CFG = fixed({
    privilege_desc: {
        0: [TEXT.voyageTenPercentMoreExp],
        1: [TEXT.voyageTenPercentMoreExp, TEXT.voyagePrivilegeForGood],
        2: [TEXT.voyageTwentyPercentMoreExp, TEXT.voyagePrivilegeForGood, TEXT.voyageMoreQualityTasks],
        3: [TEXT.voyageThirtyPercentMoreExp, TEXT.voyageTopQualityTasks, TEXT.voyageAlwaysRareTask],
    } as Record<number, number[]>,
});
/** Score of a voyage by its shown quality, during the weekly expedition. */
export const WEEK_EXPEDITION_QUALITY_SCORE: ByNum<number> = { 1: 10, 2: 20, 3: 50, 4: 100, 5: 50, 6: 80, 7: 250, 8: 80, 9: 150, 10: 400 };
