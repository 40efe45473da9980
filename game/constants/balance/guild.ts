// Guild: its core, hall, map, battles, race and beasts. Levels are guild levels unless said otherwise, daily times HHMMSS.
import { ITEM, fixed } from '#game';
import type { ByNum } from '#game';

// Core

export const GUILD_OPEN_LEV = 53; // team level
/** Bytes of name and notice on the wire. */
export const GUILD_NAME_LEN = 25;
export const GUILD_ANNOUNCE_LEN = 301;
export const GUILD_CREATE_COST = 500; // gift money
export const GUILD_JOIN_CD = 14400; // seconds
export const MODIFY_FAMILY_NOTICE_FAMILY_LEV = 3;
export const GUILD_LOG_NUM = 30;
/** A higher number is a higher rank. */
export const GUILD_JOB = { leader: 200, viceLeader: 100, elder: 50, guardian: 49, elite: 20, member: 0 } as const;
/** Seats of the jobs: vice leaders, jobs 49, 50 and 20. */
export const GUILD_MAX_LEADER2_NUM = 2;
export const GUILD_MAX_HF_NUM = 3;
export const GUILD_MAX_TZ_NUM = 3;
export const GUILD_MAX_JY_NUM = 15;
/** A leader who stayed away so long can be voted out, by a member of this VIP level. */
export const FAMILY_LEADER_IMPEACH_OFFLINE_DAY = 3;
export const FAMILY_LEADER_IMPEACH_VIP_LEV = 3;
export const ENABLE_FAMILY_AUCTION: number = 1;

/** Hours to wait after leaving, by how often a player has left. */
export const LEAVEGUILDCDTIMECFG: ByNum<number> = { 1: 4, 2: 12, 3: 24, 4: 72 };

export function GetLeaveGuildCDTime(leaves: number): number {
    return leaves === 0 ? 4 : LEAVEGUILDCDTIMECFG[leaves] || 72;
}

// Building: three kinds of contribution a day

export const GUILD_BAIBAI_DAY_NUM = 1;
export const GUILD_BAIBAI1_SPEND = 200000;
export const GUILD_BAIBAI2_SPEND = 388;
export const GUILD_BAIBAI3_SPEND = 1;
export const GUILD_BAIBAI1_GET_DEVOTE = 120;
export const GUILD_BAIBAI2_GET_DEVOTE = 600;
export const GUILD_BAIBAI3_GET_DEVOTE = 1200;
export const GUILD_BAIBAI1_GET_POINT = 10;
export const GUILD_BAIBAI2_GET_POINT = 50;
export const GUILD_BAIBAI3_GET_POINT = 300;
export const GUILD_BAIBAI1_ACTIVE_POINT = 1;
export const GUILD_BAIBAI2_ACTIVE_POINT = 3;
export const GUILD_BAIBAI3_ACTIVE_POINT = 5;
export const GUILD_BAIBAI3_DAY_MAX = 99999999;

export function GetGuildBuildCostItem(kind: number): number {
    return kind === 1 ? ITEM.money : kind === 3 ? ITEM.guildWorshipItem : ITEM.premiumMoney;
}

export function GetGuildBuildCost(kind: number): number {
    return kind === 2 ? GUILD_BAIBAI2_SPEND : kind === 3 ? GUILD_BAIBAI3_SPEND : GUILD_BAIBAI1_SPEND;
}

/** Contribution that the builder gains. */
export function GetGuildBuildDevote(kind: number): number {
    return [0, GUILD_BAIBAI1_GET_DEVOTE, GUILD_BAIBAI2_GET_DEVOTE, GUILD_BAIBAI3_GET_DEVOTE][kind] ?? 0;
}

export function GetGuildBuildPoint(kind: number): number {
    return [0, GUILD_BAIBAI1_GET_POINT, GUILD_BAIBAI2_GET_POINT, GUILD_BAIBAI3_GET_POINT][kind] ?? 0;
}

/** Points of the guild's daily activity. */
export function GetGuildBuildAct(kind: number): number {
    return [0, GUILD_BAIBAI1_ACTIVE_POINT, GUILD_BAIBAI2_ACTIVE_POINT, GUILD_BAIBAI3_ACTIVE_POINT][kind] ?? 0;
}

// Activity boxes

export const GUILD_ACTIVE_PROGRESS1 = 20;
export const GUILD_ACTIVE_PROGRESS2 = 40;
export const GUILD_ACTIVE_PROGRESS3 = 60;
export const GUILD_ACTIVE_PROGRESS_MAX = 60;
export const GUILD_ACTIVE_GIFT1 = 503350;
export const GUILD_ACTIVE_GIFT2 = 503351;
export const GUILD_ACTIVE_GIFT3 = 503352;

export function GetGuildBoxVal(box: number): number {
    return [0, GUILD_ACTIVE_PROGRESS1, GUILD_ACTIVE_PROGRESS2, GUILD_ACTIVE_PROGRESS3][box] ?? 0;
}

export function GetGuildBoxGift(box: number): number {
    return [0, GUILD_ACTIVE_GIFT1, GUILD_ACTIVE_GIFT2, GUILD_ACTIVE_GIFT3][box] ?? 0;
}

// Weekly wage: a base, then parts (in ten-thousandths) of the guild's points per member and of one's own

export const GUILD_ACTIVE_WEEK_WAGE_ITEM = ITEM.premiumMoney;
export const GUILD_ACTIVE_WEEK_WAGE = 500;
export const GUILD_ACTIVE_WEEK_WAGE_COEFFICIENT = 18000;
export const GUILD_ACTIVE_WEEK_WAGE_MY_COEFFICIENTEK_WAGE = 36000;

// Skills and shops

export const GUILD_SKILL_NUM = 8;
export const GUILD_REFRESH_CONV_COST = 88; // premium money
export const GUILD_REFRESH_CONV_TIME = 20;
export const GUILD_SHOP_CFG = fixed({ REFERSH_COST_ITEM: ITEM.guildContribution, REFRESH_COST_NUM: 1000, AUTO_REFRESH_TIMES: [0, 1200] }); // times HHMM

/** Name colour of a good of the exchange shop. */
export function GetShopQua(goodId: number): number {
    return goodId >= 132001 && goodId <= 132024 ? 2 + Math.floor((goodId - 132001) / 8) : 1;
}

// Map, tasks, guild boss

export const FML_MAP_OPN_LEV = 3;
export const GUILD_OPEN_BOSS_LEV = 1;
export const HUNT_BOSS_OPEN_LEV = 3;
export const TASK_ONEKKEY_PIRCE = 8; // premium money
export const TASK_RESET_PIRCE = 288; // gift money first
export const GUILD_BOSS_OPN_DAY = 15; // not in use
export const GUILD_BOSS_GIFT = 461261; // not in use
export const GUILD_BOSS_COST_ITEM = ITEM.premiumMoney; // not in use
export const GUILD_BOSS_COST_NUM = 300; // not in use
export const GUILD_BOSS_CD = 0; // seconds
/** Encouragements: what one adds, the most of all, the most of one player. */
export const GUILD_BOSS_EM_PER_RATE = 20;
export const GUILD_BOSS_EM_MAX_RATE = 60;
export const GUILD_BOSS_EM_ME_MAX = 1;

// Weekly battle

export const WFML_OPEN: boolean = false;
export const WFML_OPEN_DAY = 888;
export const WFML_BUY_TIME = 2; // not in use
export const FML_BATTLE_OPN_FLAG = 11111; // weekdays, Monday in the units digit
export const FML_BATTLE_OPN_BEG_T = 100000;
export const FML_BATTLE_OPN_END_T = 210000;
export const FML_GUESS_OPN_FT = 220000; // not in use
export const FML_BATTLE_BUY_COST_ITEM = ITEM.premiumMoney;

/** Price of one more fight after so many bought ones. */
export function GetFmlBattleBuyCost(bought: number): number {
    return [500, 2000, 2000, 2000, 2000][bought] ?? 0;
}

/** Hours in which the HP of a door can be restored. On weekdays they run across midnight. */
export const FB_HP_RE_SAT_BEG1_T = 50000;
export const FB_HP_RE_SAT_END1_T = 100000;
export const FB_HP_RE_SAT_BEG2_T = 150000;
export const FB_HP_RE_SAT_END2_T = 170000;
export const FB_HP_RE_SUN_BEG1_T = 50000;
export const FB_HP_RE_SUN_END1_T = 100000;
export const FB_HP_RE_SUN_BEG2_T = 150000;
export const FB_HP_RE_SUN_END2_T = 170000;
export const FB_HP_RE_WEEKDAY_BEG_T = 210000;
export const FB_HP_RE_WEEKDAY_END_T = 90000;
export const FB_HP_RECOVERY_COST = 1000; // gift money first
export const FB_HP_RECOVERY_SINGLE = 20;

/** Stake of a bet: premium money or gift vouchers, four positions. */
export function GetBet(currency: number, position: number): number {
    if (position < 1 || position > 4) return 0;
    return currency === ITEM.premiumMoney ? 50 : currency === ITEM.giftMoney ? 500 : 0;
}

export const FML_BET_RATE = 2;

/** Gift of a reward row of the guess window. */
export function GetWFmlGift(row: number): number {
    return row >= 1 && row <= 5 ? 1641005 - row : 0;
}

/** Gift of a cell in the battle's reward grid, rows and columns from 1. */
export function GetWFdoorGif(row: number, column: number): number {
    if (row < 1 || row > 4 || column < 1 || column > 4) return 0;
    return row < 4 ? 1640910 : column < 4 ? 1640911 : 1640912;
}

// Contend

export const FAMILY_CONTEND_CFG = fixed({ is_open: 1 as number, open_day: 4, open_lev: 80, open_guild_lev: 4, num_member: 20 });
export const GUILD_BATTLE_CLEAR_CD_MONEY = 2000;
export const GUILD_BATTLE_REQ_TIME = 60000; // ms
export const GUILD_BATTLE_WIN_GIFT = 2820300;
export const GUILD_BATTLE_LOSE_GIFT = 2820301;

// Race

const levels = (step: number) => Array.from({ length: 16 }, (_, i) => i * step);
export const FAMILY_RACE_CFG = fixed({
    condition: { is_open: 1 as number, open_day: 21, open_lev: 80, open_guild_lev: 5, num_member: 20 },
    player_max_times: 2,
    ruin_max_times: 5,
    max_fort_star: 3,
    star_gifts: [1642002, 1642000, 1642001, 1642002], // by stars left
    /** Attribute values by level of the race skill. */
    skill_buff: [
        { type: 50, values: levels(200) },
        { type: 51, values: levels(200) },
        { type: 52, values: levels(200) },
        { type: 58, values: levels(100) },
    ],
    init_skill: 7600000,
    kf_fort_expire_time: 10, // seconds
    award_box_ani_time: 1000, // ms
});

// Beasts

export const FB_OPEN_LEV = 1;
export const FB_PRAY_OPEN_LEV = 1;
export const FB_MAX_PRAY_COUNT = 6; // a day
export const FB_PRAY_COST = 1388; // gift money first, when there is no prayer item
export const FB_PRAY_GOD_POWER_VAL = 100;
