// World map, main screen, offline income.
import { ITEM, fixed } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

// Moving on the map

/** Entered when the stored map is unknown, and no stage. */
export const MAINCITY_MAPID = 1000;
export const CHAPTER_MAP_BEG = 100001; // the first stage, chapter 0
export const MAX_STAGES = 100; // that may follow each other from there
export const HERO_MOVE_SPEED = 10000; // 10000 is the normal speed
export const OTHER_MOVE_SPEED: readonly number[] = [5000, 8000]; // drawn between both
/** Other teams shown on the guild map. */
export const MAX_FML_SHOW_NUM = 5;
export const FML_PLAYER_UPD_CD = 5; // minutes between two requests for them
/** Heroes stop this far from what they run to, in px. */
export const FML_RUN_FOR_DIS = 70;
export const TRANSPORT_TIME = 1200; // ms of the teleport effect
/** Resting place of the talisman: part of the role's size plus an offset in px. */
export const TALISMAN_CFG = fixed({ posX: { ratio: 0.5, offset: 5 }, posY: { ratio: -0.3, offset: -2 } });
export const HALO_OFFSET_Y = -15; // px, for a role with a title
/** From a god-relic monster to the place where the hero fights it, in px. */
export const GOD_RELIC_OFFSET: readonly number[] = [100, 100];
export const GOD_RELIC_TIMEOUT = 500; // ms from reaching it to the battle
/** Pets that can be caught on a map. */
export const PET_CATCH_INFO: ByNum<readonly number[]> = {
    100002: [3000050, 3000051],
    100003: [3000052],
    100004: [3000053],
    100005: [3000054],
    100006: [3000055],
    100007: [3000056],
    100008: [3000057],
    100010: [3000058],
    100012: [3000059],
    100014: [3000060],
    100016: [3000061],
};
export const WORLD_MAP_SWITCH_ANI_TIMEOUT = 0; // ms

/** Loading pages of new players; all in ms. */
export const NEW_PLAYER_LOADING_CFG = fixed({ left_show_delay: 300, right_show_delay: 300, auto_play_delay: 5000, close_delay: 500 });
export const NEW_PLAYER_LOADING_TIPS = fixed([
    { strid: TEXT.hintTeamTravelsByItself, img: 'pic011_png', scale: 2, offX: 0, offY: 0 },
    { strid: TEXT.hintGodsInFrontRow, img: 'pic012_png', scale: 2, offX: 0, offY: 0 },
    { strid: TEXT.hintBossesHideEquipment, img: 'pic013_png', scale: 2, offX: 0, offY: 0 },
    { strid: TEXT.hintOfflineChest, img: 'pic014_png', scale: 2, offX: 0, offY: 0 },
    { strid: TEXT.hintCityAwaits, img: 'pic016_png', scale: 2, offX: 0, offY: 0 },
]);

// Bosses of the map chain, idle tip

export const AUTO_BOSS_OPEN_LEV = 55;
export const AUTO_BOSS_INTERVAL_CD = 5000; // ms
/** From this level a boss map that is still too high leads to the go-to-new-map prompt. */
export const GoNewMapTipsLev = 65;
export const IDLE_TIP_TIMER = 300000; // ms without a touch
export const IDLE_TIP_OPENLV = 40;
export const PET_CHALLENGE_SWEEP_VIP_LEV = 1;

/** Fights that the boss of the map chain needs, by the furthest map reached. The privilege changes nothing. */
export function ROUND_PT_NUM_2(phase: number, _privilege?: boolean): number {
    return phase <= 200039 ? 1 : 3;
}

/** Stars of a fight by the rounds it took. */
export function GetPointByTurn(rounds: number): number {
    return rounds <= 4 ? 3 : rounds <= 7 ? 2 : rounds <= 999 ? 1 : -1;
}

// Offline income

export const OFFLINE_GIFT = fixed({
    open_lev: 49,
    max_time: 10800, // seconds
    interval_time: 60, // seconds needed before a claim
    entry_show_db: 'baoxiang',
    /** The chest on the main screen, by seconds of idle time; the last stage has no end. */
    entry_show: [
        { min: 0, max: 1800, btn: 'vxbg1073_0_png', show_db: 'd_show', get_db: 'd_get', get_db_duration: 1300 },
        { min: 1800, max: 7200, btn: 'vxbg1073_1_png', show_db: 'd_show_1', get_db: 'd_get_1', get_db_duration: 1300 },
        { min: 7200, max: 14400, btn: 'vxbg1073_2_png', show_db: 'd_show_2', get_db: 'd_get_2', get_db_duration: 1300 },
        { min: 14400, btn: 'vxbg1073_3_png', show_db: 'd_show_3', get_db: 'd_get_3', get_db_duration: 1300 },
    ] as { min: number; max?: number; btn: string; show_db: string; get_db: string; get_db_duration: number }[],
    max_tip_ahead_timer: 1800, // seconds before the maximum at which the player is told
    upgrade_close_timer: 5000, // from here on ms
    award_close_timer: 5000,
    exp_tween_duration: 1000,
    award_ani_show: {
        wnd_delay: 1050,
        first_delay: 80,
        item_delay: 80,
        item_row_num: 4, // items in a line
        line_height: 120, // px
        line_scroll_duration: 500,
        line_delay: 0,
    },
    /** Items that stand for hours of income. */
    gift_items: { [ITEM.offlineGift1h]: { time: 1 }, [ITEM.offlineGift8h]: { time: 8 }, [ITEM.offlineGift24h]: { time: 24 } } as Record<
        number,
        { time: number }
    >,
});

// Entries of the main screen: the team level or open day that shows them, unless said otherwise

export const MAINCITY_FIRST_BATCH_SHOW_LEV = 20;
export const MAINCITY_THIRD_BATCH_SHOW_LEV = 20; // not in use
export const WEEK_CARD_OPEN_FLAG: boolean = true;
export const WEEK_CARD_OPEN_DAY = 0;
export const ENABLE_ACTIVITY: number = 1;
/** Small-recharge flash entry. */
export const ENABLE_N_YUAN: number = 0;
/** Jade pavilion. */
export const ENABLE_XSDB: number = 0;
export const OPEN_LOTTERY: boolean = true;
export const ENABLE_POSITION_SKILL: number = 1;
export const OPEN_LEV_POSITION_SKILL = 20;
export const ARENA_OPEN_LEV = 58;
/** God trial. */
export const SENDAI_OPN_LEV = 56;
export const SENDAI_SIGN_UP_SHOW_DAY = 2;
export const SENDAI_REQ_TOP_TIME = 360000; // ms between two requests of the top list
/** God-mercenary amulet composition. */
export const GM_HF_COMPOSE_OPEN_LEV = 64;
/** 1: level gifts are claimed without a button. */
export const AUTO_GET_LEV_GIFT: number = 1;
export const OPEN_LEV_FOR_LEV_GIFT = 1;
export const GIVE_GOD_MER_CFG = fixed({
    preview_awards: [
        { idItemType: 50014, unItemAmount: 30 },
        { idItemType: 1, unItemAmount: 24100007 },
        { idItemType: 50014, unItemAmount: 30 },
    ],
    open_lev: 60,
    open_day: 1,
});
export const ADD_DESKTOP_OPEN_LEV = 40;
export const QQICONAUTH_OPEN_LEV = 20;
export const RECHANGE_BATTLE_SHOW_OPN_LEV = 20;
export const LOOP_ACHIEVE_OPEN_DAY = 15; // not in use

// Red dots of the main screen

export const ENABLE_MAINCITY_ACT_FLAG_LEV = 20;
export const TREASURE_BOX_FLAG_SHOW_LEV = 999; // not in use
/** The recharge gift reminds players with fewer gift vouchers. */
export const GIFT_FLAG_THRESHOLD = 5000;

// World level: rates are parts of the level's experience

export const WORLD_LEV_MIN = 40;
export const BASE_RATE = 1;
export const WORLD_EXP_BEST_RATE = 0.05;
export const WORLD_EXP_BEST_NUM = 66; // premium money shown beside it

// Offline report: place of picture 1 to 4 and of the name on it. Picture 5 was prepared and is not drawn.

const PICTURE = { imgX: [0, 0, -50, 0, 0], imgY: -200, nameX: [-100, 150, 150, 150, -150], nameY: -500 };
const hasPicture = (n: number) => n >= 1 && n <= 5;

/** Not in use. */
export function SetImgOffsetX(n: number): number {
    return PICTURE.imgX[n - 1] ?? 1;
}
/** Not in use. */
export function SetImgOffsetY(n: number): number {
    return hasPicture(n) ? PICTURE.imgY : 1;
}
/** Not in use. */
export function SetImgScale(_n: number): number {
    return 1;
}
/** Not in use. */
export function SetNameImgOffsetX(n: number): number {
    return PICTURE.nameX[n - 1] ?? 1;
}
/** Not in use. */
export function SetNameImgOffsetY(n: number): number {
    return hasPicture(n) ? PICTURE.nameY : 1;
}
/** Not in use. */
export function SetNameImgScale(_n: number): number {
    return 1;
}

/** Gain methods of the offline gains: the chest is claimed, or an item stands for hours of it. */
export const OFFLINE_GAIN = { claim: 185, giftItem: 210 } as const;
/** What covers a change of map; the first one also loads the rest of the game. */
export const TRANSITION = { ordinary: 1, first: 2 } as const;
