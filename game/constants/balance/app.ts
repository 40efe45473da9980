// Shared displays, sound, start-up and login, and the channel platform.
import { fixed } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

// Shared displays

export const RES_LOADING_TIP_CFG = fixed({
    tips: [TEXT.tipSpeed, TEXT.tipDailyTasks, TEXT.tipEnhancement, TEXT.tipGuild, TEXT.tipBosses, TEXT.tipOffline, TEXT.tipPetSkills],
    interval: 2000, // ms
});
/** Item frames of this quality or above get an effect of their own. */
export const ANI_EFFECT_MIN_QUALITY = 5;
export const BITMAPFONT_CFG: Readonly<Record<string, { readonly letterSpacing: number }>> = {
    hurt1_fnt: { letterSpacing: -1 },
    hurt_fnt: { letterSpacing: 0 },
};
/** The elite team ranking never shows a smaller share of beaten players, in percent. */
export const ELITE_COPY_MIN_TOP = 70;
/** Effect on an element slot of the god-mercenary buff panel; 4 serves every element above 3. */
export const GOD_MER_ELE_ANI: ByNum<string> = { 1: 'ui_zrdl03', 2: 'ui_zrdl02', 3: 'ui_zrdl01', 4: 'ui_kuosan1' };
export const MARRIAGE_TEAM_COPY_OPN_LEV = 35;
/** Star at which each extra attribute line of god equipment opens. */
export const GEQP_STAR_ITEM_NUM: ByNum<number> = { 1: 1, 2: 1, 3: 1, 4: 5, 5: 7, 6: 9 };

/** Extra attribute lines of god equipment. */
export function GetGEqpExtAttrC(quality: number, star: number): number {
    return quality === 6 && star >= 5 && star <= 10 ? 4 + ((star - 5) >> 1) : 3;
}

/** Popups of changed attributes: times in ms, places as parts of the screen or of the popup. */
export const ATTR_FLY_WND_CFG = fixed({
    NUM_MAX_SHOW: 6,
    POP_INTERVAL: 300,
    FLY_BEG_X: 0,
    FLY_BEG_Y: 0.7,
    FLY_END_Y: 0.4,
    ITEM_ANCHOR_X: 0,
    ITEM_ANCHOR_Y: 0.5,
    FLY_IN_TIME: 800,
    FADE_IN_ALPHA_BEG: 0,
    FADE_IN_ALPHA_END: 1,
    FADE_IN_DELAY: 100,
    FADE_IN_TIME: 200,
    LIFE_TIME: 1000,
    DIE_TIME: 300,
    FADE_OUT_ALPHA_BEG: 1,
    FADE_OUT_ALPHA_END: 0,
    FADE_OUT_DELAY: 100,
    FADE_OUT_TIME: 200,
    ADJUST_TIME: 100,
});

/** Item icons that fly to a counter: they appear, wait their turn, then fly and shrink. Times in ms, eases as exponents. */
export type ItemFlyCfg = typeof EXP_BALL_ITEM_FLY_CFG;
export const EXP_BALL_ITEM_FLY_CFG = fixed({
    time_fade_in: 20,
    scale_fade_in_beg: 0.6,
    scale_fade_in_end: 0.6,
    alpha_fade_in_beg: 0.3,
    alpha_fade_in_end: 1,
    ease_fade: 1,
    time_wait: 80,
    time_fly: 1300,
    alpha_fly_end: 0.6,
    scale_fly_end: 0.4,
    ease_fly: 3,
    interval_item: 15,
});
export const FST_ENTER_ITEM_FLY_CFG: ItemFlyCfg = { ...EXP_BALL_ITEM_FLY_CFG, time_fly: 1000, ease_fly: 4 };
export const OFFLINE_ITEM_FLY_CFG: ItemFlyCfg = { ...EXP_BALL_ITEM_FLY_CFG, time_fly: 1000, scale_fly_end: 0.3, ease_fly: 2 };

// Sound

export const NORMAL_SOUND_TAG = 'sound_mp3';
export const WELCOME_SOUND_TAG = 'welcome_mp3';
export const BOSS_SOUND_TAG = 'boss_mp3';
/** Music of a chapter's last battle; the other battles of the normal map chain have none of their own. */
export const LAST_CH_BATTLE = 'boss_mp3';
export const PK_SOUND_TAG = 'PVP_mp3';

// Login, new roles and the server list

/** Channels on which the page moves up while text is typed. */
export const needUpInputIDArr: readonly number[] = [282];
/** 1: a new player's role is made at once; 0: the player makes it in a window. */
export const AUTO_CREATE_ROLE: number = 1;
export const NEW_PET_TYPE = 3300000;
/** Seconds before its opening that a coming server is announced. */
export const NEW_GS_PRE_TIMER = 7200;
/** Seconds that a server counts as new. */
export const OPNED_GS_SHOW_TIMER = 86400;
/** Gift shown at the very first entry. */
export const Enter_GIFT = 1050001;
export const CHANGENAME_COST = 2000; // premium money; the first time is free
export const GUILD_CHANGENAME_EMONEY = 5000;
export const QUESTION_ONLINE_TIME_LIMIT = 20; // minutes online before the questionnaire opens
/** Channels that show the customer service group in the settings. */
export const SHOW_SERVICE_QQ_SDK_TYPE: readonly number[] = [451, 157];

// Flash sale: the last step that offers its title, and the first that offers its pet

export const FLASHTITLE = 1;
export const FLASHPETORDER = 6;

// Sharing and invitations

export const SHARE_CD = 7200; // seconds between two rewarded shares
export const NOR_SHARE_CD = 120;
export const XYX_NOR_SHARE_CD = 3; // inside a mini-game host
export const SHARE_LEV1 = 5;
export const SHARE_LEV2 = 80;
export const SHARE_LEV1_H5 = 40;
export const SHARE_LEV2_H5 = 80;
/** Channels that never report a share: it counts after SHARE_DELAY_TIME. */
export const DIRECT_SHARE_SDKTYPE: readonly number[] = [
    451, 3640, 3641, 140, 271, 157, 3663, 3664, 3666, 3667, 3671, 3672, 3680, 3681, 3683, 3684, 3690,
];
export const SHARE_DELAY_TIME = 3000; // ms
export const NOT_OPEN_SHARE_SDKTYPE: readonly number[] = [3642, 3646, 3645, 3682, 3685];
export const NOT_SHOW_SHARE_FRIEND_LEV_UP_SDKTYPE: readonly number[] = [3663, 3664, 3666, 3667, 3671, 3672, 3680, 3681, 157, 3683, 3684];
export const SHARE_MAX_NUM = 15; // invited players shown at most
/** The share brand's entry. `enable` is set at run time, by the page's query or the dynamic configuration. */
export const KESTRUM_SHARE_CFG = {
    SDK_TYPES: [0, 2, 3640, 3683, 3692, 3680, 3686, 3695, 3698, 3701, 3703] as readonly number[],
    gift_lev: 1,
    full_lev: 50, // for the full form of the entry
    share_daily_max_num: 6,
    invite_max_num: 9,
    enable: 0,
};
/** Subscription templates by channel, when the configuration names none. They come with the channel's contract. */
export const SUBSCRIB_PREFAB: ByNum<readonly string[]> = { 3640: [], 3643: [] };

// Gift codes of the desktop entry and the app, as the gift-code replies name them

export const DESKTOP_GIFTID = '1050030';
export const WX_DESKTOP_GIFTID = '1050031';
export const APP_DOWN_GIFTID = '1050032';

// Head image, adverts

/** The platform's head image is stored from this VIP level or from that team level on. */
export const CHAT_VIP = 1;
export const SET_HEAD_URL_LEV = 25;
export const REWARD_VIDEO_CFG = fixed({ CD: 60 }); // seconds between two adverts

// Play time of limited players

export const LIMIT_ONLINE_TIMER_HOLIDAYS = 5400000; // ms a day
/** Weekdays with forbidden hours, Monday in the units digit. */
export const FORBID_OPN_FLAG = 1111111;
/** The forbidden hours run across midnight (HHMMSS). */
export const FORBID_OPN_BEG_T = 220000;
export const FORBID_OPN_END_T = 80000;
