// Bosses and hunts, material maps, the hub of daily activities. Times of day are HHMM unless said otherwise.
import { ACT_TYPE, ITEM, fixed, TREASURE_SPOTS } from '#game';
import type { ByNum, XY } from '#game';

// Boss maps by needed level: from here on purple, golden ...

export const QUA_BLUE_LEV: number = 0;
export const QUA_PURPLE_LEV: number = 0;
export const QUA_GOLDEN_LEV = 300;
export const QUA_RED_LEV = 999;

export function GetPeoPleBossQua(level: number): number {
    return level >= QUA_RED_LEV ? 6 : level >= QUA_GOLDEN_LEV ? 5 : level >= QUA_PURPLE_LEV ? 4 : level >= QUA_BLUE_LEV ? 3 : 2;
}

// World boss

export const OPEN_WB_REBORN_VIPLEV = 0;
export const AREA_BOSS_BUY_RESET_NUM = 3; // attempts of one purchase, as all ..._BUY_RESET_NUM

/** Ticket that revives a boss of a level, 0 when none does. */
export function GetWBossRebornItemType(level: number): number {
    return level < QUA_PURPLE_LEV ? 0 : level < QUA_GOLDEN_LEV ? ITEM.bossRebirthTicket : ITEM.highBossRebirthTicket;
}

/** Premium money for a revival without a ticket. */
export function GetWBossRebornPrice(_level: number): number {
    return 3000;
}

// Open level and day, attempts and prices by activity type: 6 arena boss, 53 world boss, 55 and 56 circle bosses

export const WBOSS_OPEN_LEV = 60;
export const ARENA_BOSS_OPEN_LEV = 30;
export const CIRCLE_BOSS_OPN_LEV = 200;
export const CIRCLE_BOSS2_OPN_LEV = 999;
/** Days of a server on which it has the opening's bosses. */
export const OPENING_BOSS_DAYS = 8;
export const CIRCLE_BOSS_OPEN_DAY = 3650; // not in use
export const CIRCLE_BOSS2_OPN_DAY = 3650; // not in use
export const NEW_WORLD_BOSS_MAX_COUNT = 6;
export const HUNT_BOSS_COST = 100;
export const ACTIVITY_MAP_NAMES = fixed({
    default_name: '未命名',
    map: {
        [ACT_TYPE.petChallenge]: '寵物挑戰',
        [ACT_TYPE.godTrial]: '眾神試煉',
        [ACT_TYPE.fireTrial]: '元素之塔',
        [ACT_TYPE.eliteCopy]: '精英副本',
    } as Record<number, string>,
});

// Boss help

export const MAX_RBOSS_HELP_COUNT = 5; // a day, as the next
export const MAX_RBOSS_BEHELP_COUNT = 3;
export const RBOSS_HELP_REQ_CD = 180; // seconds, as all of these
export const GOD_TRIAL_HELP_REQ_CD = 180;
export const RBOSS_HELP_DEL_CD = 60;
export const GOD_TRIAL_HELP_DEL_CD = 60;

// New world boss

const worldBossRound = (round: number): readonly number[] => {
    const at = (hour: number, tenMinutes: number) => hour * 100 + (tenMinutes === 6 ? 100 : tenMinutes * 10);
    const firstMap = 5300000 + (round - 1) * 10;
    return [
        round,
        at(11, round - 1),
        at(11, round),
        at(19, round - 1),
        at(19, round),
        round,
        ...Array.from({ length: 7 }, (_, i) => firstMap + i),
    ];
};
/** Rows of its rounds: id, begin and end of both daily windows, round, seven maps. */
export const NEW_WORLD_BOSS_INFO: ByNum<readonly number[]> = {
    1: worldBossRound(1),
    2: worldBossRound(2),
    3: worldBossRound(3),
    4: worldBossRound(4),
    5: worldBossRound(5),
    6: worldBossRound(6),
};
export const NEW_WORLD_BOSS_MAX_ROUND = 2; // windows of a row
export const ONE_ROUND_NEW_WORLD_BOSS_MAX_NUM = 7; // maps of a row

export function getNewWorldBossQua(needLevel: number): number {
    return needLevel < 20 ? 2 : needLevel < 50 ? 3 : needLevel < 80 ? 4 : needLevel < 100 ? 5 : 6;
}

/** Daily windows for digging: number, first and last time. */
export const NEW_WORLD_DIG_INFO: ByNum<readonly number[]> = { 1: [1, 1100, 1859], 2: [2, 1900, 2359] };
export const SECRET_BOSS_DIG_COST = 50; // premium money
export const SECRET_BOSS_BUY_RESET_NUM = 3;

// Secret boss

const secretBossRound = (round: number, windows: number[], pets: number[]): [number, readonly number[]][] =>
    pets.map((pet, i) => {
        const map = 5400000 + (round - 1) * 10 + i;
        return [map, [map, pet, round, ...windows]];
    });
/** Rows by map: map, pet needed, round, begin and end of both daily windows. */
export const SECRET_BOSS_INFO: ByNum<readonly number[]> = Object.fromEntries([
    ...secretBossRound(1, [1130, 1145, 1930, 1945], [3000000, 3000002, 3000012, 3000029, 3000018, 3000021, 3000009]),
    ...secretBossRound(2, [1145, 1200, 1945, 2000], [3000019, 3000007, 3000004, 3000015, 3000032, 3000011, 3000022]),
    ...secretBossRound(3, [1200, 1215, 2000, 2015], [3000005, 3000003, 3000016, 3000013, 3000010, 3000008, 3000014]),
    ...secretBossRound(4, [1215, 1230, 2015, 2030], [3000001, 3000030, 3000031, 3000006, 3000020, 3000033, 3000023]),
]);
export const SECRET_BOSS_MAX_ROUND = 2; // windows of a row

// Circle bosses and god relic

export const MAX_CIRCLE_BOSS_TIMES = 3;
export const CIRCLE_BOSS_BUY_RESET_NUM = 1;
/** VIP level for all circles at once, and premium money for each circle left. */
export const CIRCLE_BOSS_ONE_KEY_VIP_LEV = 4;
export const CIRCLE_BOSS2_ONE_KEY_VIP_LEV = 4;
export const CIRCLE_BOSS_PER_CIRCLE_COST = 18;
export const CIRCLE_BOSS2_PER_CIRCLE_COST = 18;
export const CIRCLE_BOSS_SHOW_LEV = 999; // not in use
export const CIRCLE_BOSS2_SHOW_LEV = 999; // not in use
export const ENABLE_YWZJ: number = 0; // first circle boss in the hub; not in use
export const ENABLE_CIRCLE_BOSS2: number = 0;
export const ENABLE_GOD_RELIC: number = 1;
export const GOD_RELIC_OPEN_LEV = 85;
export const GOD_RELIC_ONEKEY_LEV = 5; // VIP level
/** Gift and title by the kind that is open now. */
export const GOD_RELIC_GIFT: ByNum<{ readonly giftid: number; readonly desc: string }> = {
    1: { giftid: 2780042, desc: '騎行術' },
    2: { giftid: 2780041, desc: '飛行術' },
    3: { giftid: 2780043, desc: '煉器術' },
    4: { giftid: 2780044, desc: '附魔術' },
};

// Experience boss

export const EXPBOSS_STAR_MAX = 7;
export const EXPBOSS_UPSTAR_COST = 50;

// Eight-day bosses

/** One map for each of the first days. */
export const EBossMapArr: readonly number[] = [2300000, 2300001, 2300002, 2300003, 2300004, 2300005, 2300006, 2300007];

/** Open day of a boss map, 0 for other maps. */
export function GetEDBossDay(mapId: number): number {
    return EBossMapArr.indexOf(mapId) + 1;
}

/** Boss map of an open day, 0 when it has none. */
export function GetEDBossByDay(day: number): number {
    return EBossMapArr[day - 1] ?? 0;
}

// Personal bosses, family hunt

export const PERSONAL_BOSS_OPN_LEV = 50;
export const ENABLE_PEOPLE_BOSS: number = 0;
export const HUNT_RANK_MIN_POINT = 100;
/** Weekday (1 Monday) x 10000 + HHMM; the end is excluded. */
export const HUNT_SUPPLY_OPEN_TIME = 20000;
export const HUNT_SUPPLY_CLOSE_TIME = 52359;

// Treasure map

/** Where the boxes and their guardians stand, from 1. */
export const TREASURE_BOX_LIST_POS: ByNum<XY> = Object.fromEntries(TREASURE_SPOTS.map(([x, y], i) => [i + 1, { x, y }]));
/** 1: the hero runs to a treasure before the map is used. */
export const ENABLE_TREASURE_MAP_RUN: number = 0;
export const TREASURE_MAP_ONE_KEY_VIP = 5;
/** The part of the goods' prices that is paid when all are bought at once. */
export const TREASURE_SHOP_DISCOUNT = 0.7;
export const TREASURE_SHOP_MAX_REFRESH_TIMES = 3;

// Dock

export const BOAT_SAIL_NUM = 5; // not in use
export const BOAT_SAIL_TIME_S = 1800;
export const BOAT_POS_BUY_COST_ITEM = ITEM.premiumMoney; // not in use
/** Crew positions of a dock site. */
export const VESSELS_NAVIGATION_ATTR = 4;
/** Battle power that an item adds to a voyage, in percent. */
export const DockItemPromotionBattlePower: ByNum<number> = { [ITEM.firstDockBoost]: 30, 78000001: 50, 78000002: 100 };
/** Pool rows of this quality give no sample gift. */
export const DOCKUNSHIFTQUA = 999;

// Supply box, material maps

export const SUP_BOX_COST_ITEM = ITEM.premiumMoney;
export const SUP_BOX_COST_NUM = 500;
/** Levels above a map from which it is swept instead of fought. */
export const MAP_SWEEP_DLEV = 10;
export const MATERIAL_MAP_COST = 188; // premium money
export const MATERIAL_MAP_ID: readonly number[] = [
    300001, 300002, 300003, 300004, 300007, 300010, 300011, 300012, 300013, 300014, 300015, 300016, 300008,
];

// Hub of daily activities

/** Gift of each group, from 1. */
export const QUIZE_GIFT: readonly (number | undefined)[] = [undefined, 1050106, 1050105, 1050107, 1050108, 1050116, 2390068, 2390069];
