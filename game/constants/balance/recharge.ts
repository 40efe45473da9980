// Recharge, VIP, funds, privilege cards, welfare hall. Recharged money is held in hundredths; values by channel fall back to channel 0.
import { ACTIVITY, ATTR, fixed } from '#game';
import type { ByNum } from '#game';

// Recharge packages that windows and rules name: ids of `s_rmbpackage_lev`

export const WEEK_CARD_ID = 20;
export const MONTH_CARD_ID = 21;
/** What the month card adds to the bag. */
export const MONTH_CARD_CELLS = 20;
export const PET_CARD = 22;
export const WEEK_CARD_PRIVILEGE_ID_1 = 101; // not in use, as the next: see PRIVILEGE_CARD
export const WEEK_CARD_PRIVILEGE_ID_2 = 102; // not in use
export const WEEK_CARD_PRIVILEGE_ID_3 = 103; // not in use
export const WEEK_CARD_PRIVILEGE_ID_4 = 104; // not in use
export const WEEK_CARD_PRIVILEGE_ID_5 = 105; // not in use
/** The first three together, and the last two. */
export const WEEK_CARD_PRIVILEGE_ID = 106;
export const WEEK_CARD_PRIVILEGE_ID_PET = 107;
export const ARTIFACT_PRIVILEGE_ID = 108;
/** All eight days of the opening, then one day's package by its price. */
export const RECHARGE_FIXED_PRICE_ID = 31;
export const RECHARGE_ONE_ID = 32;
export const RECHARGE_TEN_ID = 33;
export const RECHARGE_TWENTY_ID = 34;
export const RECHARGE_FIFTY_ID = 35;
export const GIFT_DAILY_TWO_ID = 51;
export const GIFT_DAILY_THREE_ID = 52;
export const GIFT_DAILY_FIVE_ID = 53;
export const LIGHT_PET_PACKAGE_ID = 150;

// Packages and gifts by channel

export const CONTAIN_ALL_DAILY_GIFTS: ByNum<number> = { 0: 114, 3647: 114 };
export const CYCLE_LIGHT_DAILY_IDS: ByNum<number> = { 0: 83, 616: 83, 617: 83, 3647: 167 };
const cycleLight = (daily: number) => ({
    0: daily,
    1: { 1: daily + 1, 2: daily + 2, 3: daily + 3, 4: daily + 4, 5: daily + 5, 6: daily + 6, 7: daily + 7 } as ByNum<number>,
});
/** The gift of a day's recharge (0) and those of the batches (1). */
export const CYCLE_LIGHT_GIFT_IDS: ByNum<Readonly<ReturnType<typeof cycleLight>>> = {
    0: cycleLight(2810017),
    616: cycleLight(2810017),
    617: cycleLight(2810017),
    3647: cycleLight(2810009),
};
export const SURPRISE_GIFT_6_EXCLUDE_SDKTYPES: readonly number[] = [3647];

// First recharge

/** The state of an activity whose steps are reached one after the other. */
export const STEPS = { none: -1, toReach: 1, toClaim: 2, claimed: 3 } as const;
/** Attribute that is set once the player has recharged. */
export const IS_FIRST_RECHARGE_FLAG = ATTR.isFirstRechargeFlag; // not in use: see ATTR
/** The first purchase of a package gives its premium money so many times. */
export const FIRST_RECHARGE_TIMES = 5;
/** Packages listed before the first recharge, with their titles; one of them is recommended. */
export const FIRST_CHARGE_LIMIT_PKG: readonly number[] = [1, 2, 4, 5];
export const FIRST_CHARGE_LIMIT_STR: ByNum<string> = {
    1: '◇ 啟動萌新補給\n◇ 跳過主線戰鬥',
    2: '◇ 享受$0.99所有福利\n◇ 額外啟動30天榮耀月卡',
    4: '◇ 享受$4.99所有福利\n◇ 額外啟動30天至尊月卡',
    5: '◇ 享受$14.99所有福利\n◇ 額外啟動超值贈禮',
};
export const FIRST_CHARGE_LIMIT_REFER: ByNum<boolean> = { 1: false, 2: false, 4: false, 5: true };
/** Suits that the activities of VIP 7 and VIP 8 show and pay. */
export const VIP_STAGE_SUITS: ByNum<number> = { [ACTIVITY.vipSeven]: 16, [ACTIVITY.vipEight]: 10 };
/** Gift of each activity of the stackable first recharge. */
export const STACKABLECHARGE_GIFT: ByNum<number> = { [ACTIVITY.firstRecharge]: 1990017, [ACTIVITY.secondFirstRecharge]: 1990021 };
/** Team levels that bring a dismissed banner back. */
export const REOPEN_FST_RECHARGE_BANNER_LEV: readonly number[] = [40, 55];

// Daily recharge: hundredths for tier 1 to 4

export const RECHARGE_DAILY_NUM_8 = 90;
export const RECHARGE_DAILY_NUM = 790;
export const RECHARGE_DAILY_NUM_98 = 1490;
export const RECHARGE_DAILY_NUM_198 = 2990;

// Other offers

export const RECHARGE_ACT_TIMES = 5;
export const CZHL_PAY_WEEK_RMB_ID = 64;
/** What the pass adds to the premium money of the bonus packages. */
export const BONUS_PASS_PERCENT = 20;
/** Gift previewed for each activity. */
export const RECHANGE_BEST_GIFT: ByNum<readonly number[]> = {
    [ACTIVITY.adventureChest]: [1760300],
    [ACTIVITY.heroChest]: [1760301],
    [ACTIVITY.kingChest]: [1760302],
};
/** Effect over a featured item. Not in use. */
export const RECHARGE_GIFT_SHOW_IMG: ByNum<readonly [effect: string, x: number, y: number]> = {
    50022: ['ui_cz01', 0, 0],
    70400000: ['ui_cz02', 0, 0],
    70400001: ['ui_cz02', 0, 0],
};
/** What each card pays a day. */
export const WEEK_CARD_GIFT = 450500;
export const MONTH_CARD_GIFT = 450501;
export const PET_CARD_GIFT = 450502;
/** Where the notice of a new version leads, from which version and team level on. */
export const NEW_VER_OP_DFT_VER = 1043;
export const NEW_VER_OP_OPN_LEV = 20;

// Funds; costs are premium money

export const FUND_INVEST_COST = 8880;
export const FUND_INVEST_COST2 = 8880;
/** Two level funds have their page in the welfare hall, the second once the first is done. */
export const HALL_FUNDS = [94, 95] as const;
/** The other level funds, in the order in which they are offered. */
export const LEVEL_FUNDS: readonly number[] = [500, 503, 504, 505, 501, 506, 507, 508, 509, 510, 511, 512, 513, 514, 515];
/** Price in currency units and advertised return of each other level fund. */
export const FUND_LEV_PRICE: ByNum<number> = {
    500: 15.99,
    501: 25.99,
    503: 17.99,
    504: 19.99,
    505: 21.99,
    506: 25.99,
    507: 25.99,
    508: 25.99,
    509: 25.99,
    510: 25.99,
    511: 25.99,
    512: 25.99,
    513: 25.99,
    514: 25.99,
    515: 25.99,
};
/** Not in use. */
export const FUND_LEV_SHOW: ByNum<number> = {
    500: 108,
    501: 168,
    503: 118,
    504: 128,
    505: 148,
    506: 168,
    507: 168,
    508: 168,
    509: 168,
    510: 168,
    511: 168,
    512: 168,
    513: 168,
    514: 168,
    515: 168,
};
/** Line under the first reward of the fund ranking, by open day. */
export const SHEN_JIE_HAO_LI_DESC: ByNum<string> = {
    1: '全身裝備打造70級',
    2: '夥伴技能快速開啟',
    3: '寶石等級馬上提升',
    4: '金色寵物直接獲得',
    5: '裝備品質迅速提升',
    6: '神裝戰力立馬飆升',
    7: '光輝寶箱隨心開啟',
    8: '輕鬆提升坐騎階數',
    9: '輕鬆提升聖物階數',
    10: '輕鬆提升神武階數',
    11: '輕鬆提升羽翼階數',
    12: '輕鬆提升法陣階數',
    13: '輕鬆提升珍寶階數',
    14: '輕鬆提升精華階數',
};

// Consecutive days: offset of the activity's progress, then the price of making up day 1 to 5

export const RechargeOdds = 272000;
export const RechargeOddsGift: readonly number[] = [3800, 5800, 8800, 11800, 15800];

// VIP

/** The list of VIP levels ends at the next of these, later at its own end. */
export const VIP_SHOW_PRIORITY: readonly number[] = [15, 30];
export const VIP_DAILY_GIFT_VIP_LEV = 1;
export const SUPER_DAILY_GIFT_VIP_LEV = 7;
export const WEEK_CARD_VIP_LEV = 3;
export const VIP_REMINDER_TIMER = 0; // minutes
/** Pages of the lifelong VIP. */
export const VIPSEVENCARD = fixed({
    1: { img: 'wld_wd26_png', label: 'VIP1啟動', yuanbao: '每日領取200元寶', exp: '+10%', yingbi: '+10%' },
    7: { img: 'wld_wd00296_png', label: 'VIP7啟動', yuanbao: '每日領取500元寶', exp: '+20%', yingbi: '+20%' },
});

export function GetSuperVipCard(page: 1 | 7): (typeof VIPSEVENCARD)[1 | 7] {
    return VIPSEVENCARD[page];
}

// Privilege cards

/** The cards, as `s_privilege` numbers them; those from the explorer's on last a week. */
export const PRIVILEGE_CARD = {
    supremeWeek: 1,
    pet: 2,
    plainMonth: 3,
    supremeMonth: 4,
    explorer: 101,
    collector: 102,
    conqueror: 103,
    navigator: 104,
    guardian: 105,
} as const;
/** Cards that a sum of recharges earns. */
export const EARNED_CARDS: readonly number[] = [PRIVILEGE_CARD.supremeWeek, PRIVILEGE_CARD.supremeMonth];
/** The attribute that holds the end of each card. */
export const PRIVILEGE_CARD_END: ByNum<number> = {
    [PRIVILEGE_CARD.supremeWeek]: ATTR.weekCardEnd,
    [PRIVILEGE_CARD.pet]: ATTR.petCardEnd,
    [PRIVILEGE_CARD.plainMonth]: ATTR.monthCardEnd,
    [PRIVILEGE_CARD.supremeMonth]: ATTR.privilegeCardEnd,
    [PRIVILEGE_CARD.explorer]: ATTR.weekCard101End,
    [PRIVILEGE_CARD.collector]: ATTR.weekCard102End,
    [PRIVILEGE_CARD.conqueror]: ATTR.weekCard103End,
    [PRIVILEGE_CARD.navigator]: ATTR.petWeekCard104End,
    [PRIVILEGE_CARD.guardian]: ATTR.petWeekCard105End,
};
/** The values that cards grant, by their number in `s_privilege`. */
export const PRIVILEGE = {
    dailyGoal: 1, // type of the daily claim
    mapAttempts: 2,
    offlineMoney: 3, // in 1/10000
    auctionShare: 6,
    conversionBonus: 8, // in 1/10000
    offlineExp: 9, // in 1/10000
    chapterClear: 12, // a switch
} as const;
/** Hours away that count, without and with the privilege card. */
export const OFFLINE_REPORT_HOURS = { plain: 6, privileged: 12 };
export const ENABLE_PRIVILEGE_2: number = 0;
export const ENABLE_PRIVILEGE_3: number = 0;
export const ENABLE_PRIVILEGE_RECOMMEND: number = 0; // not in use
export const PRIVILEGE_CARD_2_NEED_FST_RECHARGE: number = 1; // not in use
export const PRIVILEGE_CARD_3_NEED_RMB = 10000; // not in use
export const PRIVILEGE_REQUIRE_FST_RECHARGE: number = 0;

// Surprise gifts: seconds that they end before the server's time, ms online before the first

export const SURPRISE_GIFT_EARLY_TERMINATION = 600;
export const SURPRISE_GIFT_ONLINE_TIMER = 60000;

// Welfare hall, lucky box

export const DAILY_GIFT_OPEN_FLAG: boolean = false;
export const ENABLE_VIP_WELFARE: number = 0;
export const WORLD_USER_LEV_MIN = 25; // not in use: the hall has no page for the world level
/** Items for one opening and for five. */
export const OPEN_TREASURE_BOX_COST: ByNum<number> = { 1: 2, 5: 9 };
export const AUSPICIOUS_BOX_SPIN_DURATION = 3; // seconds
export const AUSPICIOUS_BOX_SPIN_ROUNDS = 5;
export const AUSPICIOUS_BOX_SPIN_CLOCKWISE = 1; // -1 turns the other way

/** The two activities of the first recharge. */
export const FIRST_CHARGE_ACTIVITIES = [ACTIVITY.firstRecharge, ACTIVITY.secondFirstRecharge] as const;
