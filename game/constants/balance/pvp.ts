// Arena, glory and chip PK, server wars, vie battle, rank lists. Daily times are HHMMSS, weekday masks have Monday in the units digit.
import { CARD_KIND, fixed, ITEM, RANK_TYPE } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

// Arena and glory PK

export const PVP_FREE_RESET_T = 5; // free fights
export const PVP_CD_RECOVER_T = 7200; // seconds for one of them to come back
export const GM_PK_DAY_NUM = 5;
/** Team level of glory PK 1 to 3 and of their shops. */
export const GM_PK_OPEN_LEV: readonly (number | undefined)[] = [undefined, 86, 90, 110];
/** God mercenaries of a glory team, and their battle positions in the order in which they are filled. */
export const FORMATION_COOP_GLORY_NUM = 4;
export const GLORY_TEAM_POS_SORT: readonly number[] = [2, 4, 6, 10];

/** Up to this arena rank, on these weekdays (0 Sunday) and from this open day on, item 58 is added to the reward. One of the arena's award brackets ends there. */
export const FSB_ENTER_QUAN_RANK = 30;
export const FSB_ENTER_QUAN_WEEK: readonly number[] = [2, 4, 6];
export const FSB_ENTER_QUAN_DAY = 10;

/** @param place from 1 */
export function earnsArenaTicket(place: number, weekday: number, openDay: number): boolean {
    return place <= FSB_ENTER_QUAN_RANK && FSB_ENTER_QUAN_WEEK.includes(weekday) && openDay >= FSB_ENTER_QUAN_DAY;
}

// Chip PK

export const CHIP_PK_CFG = fixed({
    one_key_svip: 7,
    daily_max_free_refresh_times: 10,
    refresh_cost: [ITEM.giftMoney, 200], // item, amount
    match_lev_range: [-5, 5],
    difficulty_types: [9000, 10000, 11000],
    min_seeking_time: 1000, // ms
    chip_qualities: [5, 6, 7, 8],
    main_types: [CARD_KIND.mount, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.talisman],
    fight_cost_type: ITEM.chipPkTicket,
    fight_cost_num: 1,
    retake_time: 43200, // seconds
    daily_max_robed_times: 6,
    preserve_time_range: { min: 500, max: 700 }, // closed hours, HHMM
});
export const SKIP_OPEN_LEV_BATTLE_FRAGMEMENTS = 120;

// Troops

/** Texts of each troop type: title, button. */
export const TRUP_FORM_CFGS: ByNum<readonly [title: number, button: number]> = {
    1: [TEXT.serverWarFormation, TEXT.formationTeam],
    2: [TEXT.guildRaceFormation, TEXT.formationTeam],
    3: [TEXT.godTrialFormation, TEXT.formationEchelon],
    4: [TEXT.mineFormation, TEXT.formationTeam],
};

// Server war

export const OPEN_LEV_SERVER_WAR = 70;
export const OPEN_DAY_SERVER_WAR = 15;
/** Weekday on which a war week begins. */
export const OPEN_DAY_SERVER_WAR_WEED_DAY = 2;
export const SER_WAR_OPN_FLAG = 11110;
export const SER_WAR_OPN_BEG_T = 120000;
export const SER_WAR_OPN_END_T = 210000;
/** Level of each rank group. */
export const SER_WAR_NEED_LEV: readonly number[] = [70, 100, 150];
export const SVR_WAR_READY_CD = 3000; // ms
export const SERVER_WAR_SKIP_TEAM_OPEN_LEV = 120;
export const SKIP_OPEN_LEV_SERVER_WAR = 140;
/** Gifts of the point boxes, and the phase that each needs. */
export const SER_WAR_POINT_GIFT: readonly number[] = [1404000, 1404001, 1404002];
export const SER_WAR_POINT_GIFT_PHASE: readonly number[] = [3, 6, 10];

// Weekly war across servers

export const WEEK_SER_WAR_RIVALS = 4;
export const WEEK_SER_WAR_OPN_FLAG = 1100000;
export const WEEK_SER_WAR_SAT_OPN_BEG_T = 120000;
export const WEEK_SER_WAR_SUN_OPN_END_T = 210000;
export const WEEK_SER_WAR_SAT_VIEW_BEG_T = 60000;
export const WEEK_SER_WAR_SUN_VIEW_END_T = 235959;
export const WEEK_SER_WAR_MAX_POS = 500; // last rank that may fight
/** Opponent of a sweep. */
export const MOCK_SWEEP_PLAYER_INFO = fixed({
    roleInfo: { u8UserLev: 0, szName: '巔峰守衛者', nBattlePower: 100000, u32LookFace: 119000000, u8Vip: 0, jobQuality: 1 },
    trainCard: {
        nFashionTypeId: 9000000,
        nWingTypeId: 4000000,
        u8WingRank: 1,
        nGodWeaponTypeId: 6000000,
        uGodWeaponRank: 1,
        nMagWeaponTypeId: 7000000,
        u8MagWeaponRank: 1,
        nRideTypeId: 5009999,
        u8RideRank: 1,
        nTitleTypeId: 0,
        nGloryTypeId: 0,
        nGloryTimeLimit: 0,
    },
});

// Vie battle: the points are hidden from one [weekday, hour] to the other, 0 Sunday

export const SSJS_JF_CLOSE_TM: readonly number[] = [0, 23];
export const SSJS_JF_START_TM: readonly number[] = [1, 11];

// Rank lists

export const RANK_PUSH_TOP_3: number = 1;
/** Whether yesterday's result opens by itself after login. */
export const TOPTENZ_YESTERDAY_RESULT_NOTIFY: number = 0;
export const PUSH_SHOW_DELAY = 3000; // ms
export const ONE_KEY_WORSHIP_OPEN_LEV = 0;
export const CARD_POINT_REFRESH_INTERVAL = 10; // seconds

const SYSTEMS: readonly [system: number, rankType: number, cardType: number][] = [
    [41, RANK_TYPE.mounts, CARD_KIND.mount],
    [42, RANK_TYPE.talismans, CARD_KIND.talisman],
    [43, RANK_TYPE.weapons, CARD_KIND.weapon],
    [44, RANK_TYPE.wings, CARD_KIND.wing],
    [45, RANK_TYPE.formations, CARD_KIND.formation],
    [46, RANK_TYPE.beasts, CARD_KIND.beast],
    [47, RANK_TYPE.states, CARD_KIND.state],
    [48, RANK_TYPE.maids, CARD_KIND.maid],
    [49, RANK_TYPE.warBooks, CARD_KIND.warBook],
    [50, RANK_TYPE.godSpears, CARD_KIND.godSpear],
    [51, RANK_TYPE.lineages, CARD_KIND.lineage],
    [52, RANK_TYPE.specialArmours, CARD_KIND.specialArmour],
];

/** System that opens a rank list. */
export function GetTypeIdByToptenz(rankType: number): number {
    return SYSTEMS.find(s => s[1] === rankType)?.[0] ?? 0;
}

/** The kind of cards that a rank list is about, 0 for none of these. */
export function GetHeroTypeByToptenz(rankType: number): number {
    return SYSTEMS.find(s => s[1] === rankType)?.[2] ?? 0;
}

/** System that opens a card main type. */
export function GetTypeIdByHeroType(cardType: number): number {
    return SYSTEMS.find(s => s[2] === cardType)?.[0] ?? 0;
}
