// Chat, friends, marriage, tutors, experience teams, team rooms, invitations.
import { ITEM, fixed, PUPIL_GOAL } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

// World chat

export const CHAT_LEV = 20;
export const WORLD_TALK_INTERVAL = 1000; // ms
export const CHAT_COST_NUM = 5; // of item 901
/** Characters above 255 count twice. */
export const MAX_CHAT_LENGTH = 60;
export const CHAT_CFG = fixed({ quick_list: [TEXT.chatHelloAll, TEXT.chatFormTeam, TEXT.chatHelpWithBoss, TEXT.chatThanks] });

// Lines a day on channels that limit them: the first row that holds the team level counts, unless the VIP level is reached

type TalkRow = readonly [teamLevel: number, vip: number, lines: number];
const TALK_ROWS: readonly TalkRow[] = [
    [19, 4, 0],
    [45, 4, 10],
    [50, 4, 15],
    [55, 4, 20],
    [60, 3, 25],
    [65, 3, 30],
    [70, 2, 50],
];
const GUILD_TALK_ROWS: readonly TalkRow[] = [
    [19, 4, 0],
    [45, 4, 10],
    [50, 4, 15],
    [55, 4, 21],
    [60, 3, 27],
    [65, 2, 33],
];
export const MAX_WORLD_TALK_INFO: ByNum<readonly TalkRow[]> = { 140: TALK_ROWS, 271: TALK_ROWS, 3100: TALK_ROWS };
export const MAX_PRIVATE_TALK_INFO: ByNum<readonly TalkRow[]> = { 140: TALK_ROWS, 271: TALK_ROWS, 3100: TALK_ROWS };
export const MAX_FAMILY_TALK_INFO: ByNum<readonly TalkRow[]> = { 140: GUILD_TALK_ROWS, 271: GUILD_TALK_ROWS, 3100: GUILD_TALK_ROWS };
export const MAX_CS_TALK_INFO: ByNum<readonly TalkRow[]> = { 140: GUILD_TALK_ROWS, 271: GUILD_TALK_ROWS, 3100: GUILD_TALK_ROWS };

/** Lines that may be sent, -1 for no limit. */
export function getMaxTalkBase(rows: readonly TalkRow[] | undefined, teamLevel: number, vip: number): number {
    const row = rows?.find(r => teamLevel <= r[0]);
    return row && vip < row[1] ? row[2] : -1;
}

export function getMaxWorldTalkNum(channel: number, teamLevel: number, vip: number): number {
    return getMaxTalkBase(MAX_WORLD_TALK_INFO[channel], teamLevel, vip);
}

export function getMaxPrivateTalkNum(channel: number, teamLevel: number, vip: number): number {
    return getMaxTalkBase(MAX_PRIVATE_TALK_INFO[channel], teamLevel, vip);
}

export function getMaxFamilyTalkNum(channel: number, teamLevel: number, vip: number): number {
    return getMaxTalkBase(MAX_FAMILY_TALK_INFO[channel], teamLevel, vip);
}

export function getMaxCSTalkNum(channel: number, teamLevel: number, vip: number): number {
    return getMaxTalkBase(MAX_CS_TALK_INFO[channel], teamLevel, vip);
}

// Lines and announcements of the system; timers in ms

export const SYS_CHAT_TIMER_INTERVAL = 120000;
export const SYS_CHAT_TIMER_INTERVAL2 = 900000;
export const SYS_RADIO_TIMER_INTERVAL = 120000;
/** Texts with the levels between which they are said. */
export const SYS_CHATs: ByNum<readonly number[]> = {
    [TEXT.newsWorldBossHours]: [1, 9999],
    [TEXT.newsJoinGuild]: [1, 9999],
    [TEXT.newsDailyLoginGifts]: [1, 9999],
    [TEXT.newsArenaSettling]: [1, 9999],
    [TEXT.newsGodTrialOpen]: [1, 9999],
    [TEXT.newsMeltEquipment]: [1, 9999],
    [TEXT.newsKeepPasswordSecret]: [1, 9999],
    [TEXT.newsPlayInModeration]: [1, 9999],
    [TEXT.newsAuctionMaterials]: [1, 9999],
    [TEXT.newsTeamCopyAwards]: [1, 9999],
    [TEXT.newsHidePlayers]: [1, 9999],
    [TEXT.newsExpTeam]: [4, 9999],
    [TEXT.newsPetEquipment]: [4, 9999],
    [TEXT.newsSameElementGods]: [4, 9999],
    [TEXT.newsMarriageBonus]: [4, 9999],
};
export const SYS_CHATs2: ByNum<readonly number[]> = {
    [TEXT.newsExpTeam]: [1, 3],
    [TEXT.newsPetEquipment]: [1, 3],
    [TEXT.newsSameElementGods]: [1, 3],
    [TEXT.newsMarriageBonus]: [1, 3],
};
export const SYS_RADIOs: ByNum<readonly number[]> = {};
/** Pause between two announcements of a line, drawn between both. */
export const RADIO_INTERVAL: ByNum<readonly number[]> = { 1: [0, 0], 2: [1000, 3000], 3: [2000, 5000], 4: [3000, 7000] };

// Chat across servers, chat monitor

export const CS_CHAT_FLAG_INTERVAL = 300000; // ms
/** Debug gates instead of the release ones; both addresses are settings. */
export const CS_CHAT_IS_DEBUG: boolean = false;
export const IS_UPLOAD_DEBUG: boolean = false; // not in use

// Friends

export const ENABLE_FRIEND: number = 1;
/** The lists of other players that the server keeps. */
export const BUDDY_LIST = fixed({ followed: 1, black: 3, followers: 4, suggested: 5 });
/** For a followed player: whether today's gift was sent to him. For a follower: whether his gift waits or was received. */
export const GIFT_STATE = fixed({ none: 0, waits: 1, sent: 1, received: 2 });
/** How an invitation links another player to this one. */
export const INVITE_RELATION = fixed({ none: 0, inviter: 1, invitee: 2 });
export const BUDDY_FOCUS_MAX = 20;
export const BUDDY_BLACKLIST_MAX = 20;
export const SEND_PRESENT_MAX = 20;
export const GET_PRESENT_MAX = 10;
export const OFFLINE_MSG_FREE_MAX = 300;
export const OFFLINE_MSG_COST = 100; // premium money

// Red envelopes, ms: what is left of one that still shows, and how often the list is asked

export const HB_TIME = 10000;
export const SERVER_RED_LIST_UPDATE_TIME = 20000;

// Marriage

export const MARRIAGE_OPN_LEV = 25;
export const MARRIAGE_DIVORCE_INTERVAL = 259200; // seconds, as the next two
export const REBUY_MARRIAGE_PACKAGE_INTERVAL = 259200;
export const MARRIAGE_BROADCAST_INTERVAL = 60;
export const MARRIAGE_OFFLINE_FREE_COUNT = 10;
/** Price of one more transfer, by those already bought. */
export const MARRIAGE_TRANSFER_COSTS: readonly number[] = [50];
export const MARRIAGE_BUY_TRANSFER_COUNT = 1;
/** Feasts; the discount holds while the marriage activity runs. */
export const MARRIAGE_PACKAGE_INFO = fixed({
    1: { idGift: 1240002, costType: ITEM.premiumMoney, costNum: 13888, discountNum: 10888, showType: 12007903, weight: 300 },
    2: { idGift: 1240001, costType: ITEM.premiumMoney, costNum: 888, discountNum: 666, showType: 12007902, weight: 200 },
    3: { idGift: 1240000, costType: ITEM.giftMoney, costNum: 888, discountNum: 666, showType: 12007901, weight: ITEM.premiumMoney },
} as Record<number, { idGift: number; costType: number; costNum: number; discountNum: number; showType: number; weight: number }>);

// Tutor and pupil: rates are parts of a level's experience, points are item 95, books item 91

export const ENABLE_MASTER: number = 0;
export const MP_PUPIL_OPEN_LEV = 95;
export const MP_TUTOR_OPEN_LEV = 115;
/** Levels that a tutor must be ahead: to take a pupil, and (by more than) to send experience. */
export const MP_LEV_DELTA = 3;
export const MP_GET_EXP_LEV_DELTA = 0;
export const MAX_PUPIL_NUM = 2;
export const MP_BROADCAST_INTEVAL = 60; // seconds
export const FINISH_PUPIL_DAY_NUM = 9;
export const PERFECT_FINISH_PUPIL_MC = 30; // shared tasks
export const PERFECT_FINISH_PUPIL_COST = 4800; // premium money
export const MP_GET_EXP_PUPIL_EXP_RATE = 0.04;
export const MP_GET_EXP_TUTOR_EXP_RATE = 0.01;
export const MP_TUTOR_TASK_TUTOR_POINT = 2;
export const MP_PUPIL_TASK_PUPIL_EXP_RATE = 0.01;
export const FINISH_PUPIL_EXP_RATE = 0.1;
export const FINISH_PUPIL_RANK_BOOK = 1;
export const FINISH_PUPIL_TUTOR_POINT = 200;
export const FINISH_PUPIL_TUTOR_RANK_BOOK = 1;
export const PERFECT_FINISH_PUPIL_EXP_RATE = 0.2;
export const PERFECT_FINISH_PUPIL_RANK_BOOK = 2;
export const PERFECT_FINISH_TUTOR_POINT = 360;
export const PERFECT_FINISH_PUPIL_TUTOR_RANK_BOOK = 2;
/** What the tutor gets for each task, by achievement type. */
export const MP_TUTOR_TASK_INFO: ByNum<number> = {
    [PUPIL_GOAL.login]: 457900,
    [PUPIL_GOAL.bosses]: 457910,
    [PUPIL_GOAL.materialCopies]: 457911,
    [PUPIL_GOAL.purchases]: 457912,
    [PUPIL_GOAL.enhancements]: 457913,
    [PUPIL_GOAL.recruits]: 457914,
};

export function getMPTutorTaskGift(achieveType: number): number | undefined {
    return MP_TUTOR_TASK_INFO[achieveType];
}

// Experience teams

export const EXP_TEAM_CFG = fixed({
    open_lev: 55,
    open_day: 1,
    create_cost: { idItemType: ITEM.money, unItemAmount: 50000 },
    addition_basic: 0, // ten-thousandths of experience: for any team, for a full one
    addition_full: 2000,
    profit_show_duration: 3000, // ms
    cd_time: 60, // seconds
    invite_per_page: 3,
    global_invite: { options: { lev: [10, 20, 30] }, default_selection: { job: 100, level: 10, card: 100 } },
    skill: { open_lev: 90, open_day: 1, refresh_timers: [600, 1800], spdup_skill: 7500001 }, // timers HHMM
    /** What a roll shows, ms. */
    roll: {
        ani: 'ui_ts01',
        ani_duration: 1000,
        order_delay: 1000,
        refresh_timers: [0, 1200],
        self_rank_bg: 'vxbg1559_1_png',
        other_rank_bg: 'q8_bg034_png',
        normal_icon: 'vxbg1559_png',
        winner_icon: 'vxbg1559_2_png',
    },
});
/** Members, the leader among them. */
export const EXP_TEAM_SEATS = 3;
/** Length of a notice, as `GetStrLen` counts it. */
export const EXP_TEAM_ANNOUNCE_MAX = 255;
export const EXP_TEAM_OFFLINE_TIME = 86400; // seconds
/** Voyage points of the speed-up: time x number. */
export const EXP_TEAM_GOD_EXPLORE_TIME = 120;
export const EXP_TEAM_GOD_EXPLORE_NUM = 20;

// Team rooms and invitations

export const COPY_TEAM_EQP_OPN_LEV = 42;
export const SENIOR_TEAM_OPN_LEV = 60;
export const SENIOR_TEAM_OPN_DAY = 2;
export const PEOPLE_BOSS_OPN_LEV = 50;
export const TEAMINVITE_MIN_LEV = 20;
export const TEAMINVITE_GIFT_MAX_LEV = 55;
export const TEAM_INVITE_MAX_TIMES = 2;
/** Channels of the rule button; an empty list shows it on all. */
export const SHOW_TEAM_INVITE_RULE_SDK: readonly number[] = []; // not in use

// Invitation codes

export const INVITE_CODE_INTERVAL = 30; // seconds
export const INVITE_CODE_MAX_LEV = 45;
export const INVITE_CODE_VALID_MIN_LEV = 50;
export const BIND_INVITEE_MIN_LEV = 20;
export const BIND_INVITEE_MAX_LEV = 49;
export const LINK_INVITE_AWARD_LEV = 40;
export const BIND_INVITEE_GIFT = 1050020;
export const MAINCITY_COLLECTION_GIFT_SHOW_LEV = 50;
/** Name of a channel's portal, and the address of the game there, which comes with the channel's contract. */
export const INVITE_CODE_SDK_LINK_INFO: ByNum<readonly [nameStrid: number, link: string]> = {
    157: [TEXT.platformWanderersGate, ''],
    140: [TEXT.platformStarrySky, ''],
    271: [TEXT.platformBlueWhale, ''],
    124: [TEXT.platformGlimmer, ''],
    20: [TEXT.platformMorningStar, ''],
    122: [TEXT.platformTreeLeaf, ''],
    375: [TEXT.platformLongRiver, ''],
    343: [TEXT.platformMountainsAndSea, ''],
    282: [TEXT.platformBlueBird, ''],
    302: [TEXT.platformSouthWind, ''],
    147: [TEXT.platformNorthStar, ''],
    154: [TEXT.platformPineCone, ''],
    304: [TEXT.platformWhiteSail, ''],
    298: [TEXT.platformAmber, ''],
    6010: [TEXT.platformFirefly, ''],
    322: [TEXT.platformFirefly, ''],
    355: [TEXT.platformFarMountain, ''],
    288: [TEXT.platformSwift, ''],
    7110: [TEXT.platformMoonTerrace, ''],
    401: [TEXT.platformOpenField, ''],
};

/** Kinds of an experience team's skills. */
export const TEAM_SKILL = { speedUp: 1, limit: 2 } as const;
