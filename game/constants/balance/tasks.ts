// Tasks, achievements, daily activity, login gifts.
import { fixed, GOAL, ITEM, RING, RING_OPN_LEV, SYSTEM, TEAM_OPN_LEV } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

export const TASK_INCOMPLETE_TIMER_INTERVAL = 1200; // seconds between two reminders of unfinished ring tasks
export const TASK_INCOMPLETE_SOUND_TAG = 'welcome_mp3';
/** Hours that a timed opening of kind 2 lasts. */
export const EIGHT_OPENFUNC_HOURS = 48;
/** Map of each chapter of the new-player guide. */
export const GUIDE_CHAPTER_MAP: readonly (number | undefined)[] = [undefined, 3100000, 3100001, 3100002];

/** Achievement type of each chapter's award; from chapter 11 on the number of the chapter takes two digits. */
export const TASK_CHAPTER_INFO: ByNum<number> = Object.fromEntries(Array.from({ length: 25 }, (_, i) => [i + 1, Number(`12020${i}`)]));

export function getTaskAchTypeIdByCh(chapter: number): number {
    return TASK_CHAPTER_INFO[chapter] ?? 0;
}

/** Tabs of the achievement window that have a picture, by category. */
export const ACH_ACT_CFG: ByNum<{ readonly bg: string; readonly desc: number }> = {
    [RING.monsters]: { bg: 'jpg14_jpg', desc: TEXT.pathOfExperience },
    [RING.teamCopies]: { bg: 'jpg15_jpg', desc: TEXT.dailyTrials },
};
/** Premium money for each missing point of category 20. */
export const EXP_ONE_KEY_MONEY = 50; // not in use: see getRingCost
/** Categories whose goals pay points of the day; the recommended tab lists them after its own. */
export const RECOMMEND_ACH_ARR_ID: readonly number[] = [53, 54, 55];

// Daily activity: the big reward beside the boxes, by activity points

export const DAILY_ACH_GIFT_ITEM_TPYE_VAL: readonly number[] = [150, 250];
export const DAILY_ACH_GIFT_ITEM_TPYE_ID: readonly number[] = [ITEM.premiumMoney, ITEM.premiumMoney];
export const DAILY_ACH_GIFT_ITEM_NUM: readonly number[] = [500, 2000];
/** Before this open day a smaller reward stands there, and some achievements are left out. */
export const DAILY_ACH_DAY_EXTRA = 4;
export const DAILY_ACH_DAY_EXTRA_INFO = fixed({ achId: [49700007], typeId: ITEM.premiumMoney, typeNum: 500, val: 200 });

// Login gifts

const BOX = 'ui_bxxx';
const same = (value: number) => Array<number>(14).fill(value);
/** The big reward of each of 14 days: the model of a card or an effect, then its place and size. */
export const LOGIN_GIFT_CFG = fixed({
    img_show: [BOX, 60107, BOX, BOX, BOX, BOX, 12001102, BOX, BOX, BOX, BOX, BOX, BOX, BOX] as (number | string)[],
    img_x: same(0),
    img_y: same(-250),
    img_scale: same(1),
});
/** Banner of some days after the opening of a server. */
export const LOGIN_GIFT_CFG_PREVIEW = fixed({
    title_name: { 2: 'wld_wd00503_2_png', 3: 'wld_wd00503_3_png', 4: 'wld_wd00503_png', 7: 'wld_wd00503_1_png' } as Record<number, string>,
    title1: { 2: '開服2日', 3: '開服3日', 4: '開服4日', 7: '開服7日' } as Record<number, string>,
    gift_id: { 2: '2540000', 3: '2540001', 4: '2540002', 7: '2540003' } as Record<number, string>,
});

// Tasks

export const TASK_TYPE = {
    levelGift: 1, // comes with the system that opens at a level
    roleRank: 2, // what the next role rank asks for
    newPlayer: 3, // on the guide's maps
    guildBuilding: 4,
    guildBosses: 5,
    guided: 6, // steps with a pointer, after the guide
    main: 7,
    biography: 8,
    timedChapter: 9,
    treasure: 10,
    godMercenaryEvent: 11,
    levelShow: 12, // a level gift whose claim presents the new system
    godMercenaryGift: 13,
} as const;
/** Tasks of the guild follow its level. */
export const GUILD_TASKS: readonly number[] = [TASK_TYPE.guildBuilding, TASK_TYPE.guildBosses];
export const CHAPTER_TASK_TYPE = TASK_TYPE.timedChapter;
export const TASK_STATE = { open: 0, claimable: 1, claimed: 2 } as const;
/** 64-bit words of claim bits in a task record: a chapter holds fewer tasks than they have bits. */
export const USER_TASK_UNORDER_GOT_FLAG_U64_COLUMN_NUM = 1;
/** Periods that begin when the player reaches a level. */
export const LEVEL_PERIOD = { chapter: 0, battlePosition: 1, twoDays: 2 } as const;

/** Won boss fights. They are counted and never claimed. */
export const ACHIEVE_TYPE_WIN_BOSS_COUNT = GOAL.bossWins;
/** The systems that open their tabs in the daily activity. */
export const RING_SYSTEMS: ByNum<number> = { [RING.teamCopies]: SYSTEM.teamRing, [RING.monsters]: SYSTEM.monsterRing };
/** VIP level from which the rest of a ring can be bought. */
export const RING_ONE_KEY_VIP = 4;

/** Premium money for each missing step of a ring. */
export function getRingCost(ring: number): number {
    return ring === RING.seniorCopies ? 1 : 10;
}

export function getRingOpenLev(ring: number): number {
    return ring === RING.teamCopies ? TEAM_OPN_LEV : RING_OPN_LEV;
}

/** A ring pays by the level with which the player began the day. */
export function getRingGift(ring: number, giftId: number, dayLevel: number): number {
    return 1000 * giftId + Math.max(dayLevel, getRingOpenLev(ring)) - 1;
}

// What is done every day

export const SIGN_IN_SLOTS: readonly number[] = [1, 2, 3];
/** Kinds of the activities that come again and again. */
export const LOOP_KIND = { drops: 1, goals: 2, packages: 3 } as const;
