// Pets (cards of main type 2): growth, elements, positions, catching, dungeon and draw.
import { GOAL, ITEM, CARD_KIND, entryAt, fixed } from '#game';
import type { ByNum } from '#game';

// Team level (or open day) that opens something

export const PET_EQP_OPEN_LEV = 80;
export const PET_EQP_OPEN_DAY = 3;
export const PET_BAG_OPEN_LEV = 74;
export const PET_VARIANCE_OPN_LEV = 66;
export const PET_STAT_OPEN_LEV = 6;
/** One waiting position each. */
export const WAIT_POS_PET_OPEN_LEV: readonly number[] = [90, 110, 130, 150, 999];
/** Slots of the equipment boxes: one of both VIP levels opens them. */
export const PET_EQUIP_POS_OPEN_CONDITION = fixed([
    { freeVip: 0, sVip: 0 },
    { freeVip: 5, sVip: 2 },
    { freeVip: 8, sVip: 4 },
    { freeVip: 10, sVip: 6 },
    { freeVip: 14, sVip: 8 },
    { freeVip: 18, sVip: 10 },
]);

// Equipment

export const D_PET_EQUIP_POS_EQUIP_MAX_NUM = 6;
export const PET_EQUIP_POSITIONS: readonly number[] = [1, 2, 3, 4, 5, 6];
/** What a recast takes over from its material. */
export const PET_RECAST = { attributes: 0, skill: 1 } as const;

// Growth

export const PET_SHOW_SKILL_NUM = 12;
/** Talents that a pet can have. */
export const SEAL_STONE_SKILL_GET_MAX_NUM = 12;
/** Width of a pet's name; a Chinese character counts twice. */
export const PET_NAME_LENGTH = 12;
export const PET_SHOW_OFF_INTERVAL = 300; // seconds
export const PET_UP_EXP = 5; // rank experience of one item
/** Ranks that bring a new model and let the skills be cleared. */
export const PET_NEW_MODE_LEV = 161;
export const PET_SKILL_CLEAR_LEV = 201;
/** Grown pets roll so much less than babies, in ten-thousandths. */
export const NON_BABY_PET_ATTR_CUTDOWN = 2000;

/** Soul level at which a pet's rank ends. */
export function GetStarUpByQua(mainType: number, quality: number): number {
    return mainType === CARD_KIND.mercenary ? ([0, 0, 0, 0, 8, 9, 14, 14, 29][quality] ?? 0) : 0;
}

const PRIORITY = [
    3000015, 3000014, 3000013, 3000012, 3000000, 3000016, 3000011, 3000010, 3000009, 3000008, 3000003, 3000017, 3000005, 3000006, 3000007,
    3000001, 3000002, 3000004, 3100000, 3100001, 3100002, 3100003, 3100004, 3100005, 3100006, 3200000, 3200001, 3200002, 3200003, 3300000,
];

/** Place of a pet in lists, -1 for pets without one. */
export function GetPetPriority(cardType: number): number {
    return PRIORITY.indexOf(cardType);
}

/** Achievement type of a pet's star-up rewards. */
export const PET_CARD_STAR_UP_ACHIEVE: ByNum<number> = {
    3000003: GOAL.petStars,
    3000008: GOAL.petStars + 1,
    3000009: GOAL.petStars + 2,
    3000010: GOAL.petStars + 3,
    3000011: GOAL.petStars + 4,
    3000000: GOAL.petStars + 5,
    3000012: GOAL.petStars + 6,
    3000013: GOAL.petStars + 7,
    3000014: GOAL.petStars + 8,
    3000015: GOAL.petStars + 9,
};
export const PET_CARD_STAR_UP_ACHIEVE_MAX_GROUP = 4;
export const REBIRTH_ONE_KEY_OPEN_VIP = 5;
export const REBIRTH_ONE_KEY_TIME = 3000; // ms between two rebirths

// Skill wash and elements: what is paid, and how much of it

export const ENABLE_PET_SKILL_WASH: number = 1;
export const PET_WASH_COST_ITEM = ITEM.petWashCostItem;
export const PET_WASH_PRO_COST_ITEM = ITEM.petWashProCostItem;

/** Items for one wash; pets below quality 3 have no price. */
export function GetPetWashCostNum(quality: number): number | undefined {
    return ({ 3: 1, 4: 2, 5: 3, 6: 5, 7: 5, 8: 5 } as Record<number, number>)[quality];
}

export const PET_ELE_CHANGE_COST_ITEM = ITEM.money;
export const PET_ELE_CHANGE_COST_NUM = 200000;
export const PET_ELE_LOCK_NUM = 3;
export const PET_ELE_RESET_COST_ITEM = ITEM.giftMoney;
export const PET_ELE_RESET_COST_NUM = 1500;

// Variance: price and progress of one step

export const PER_VARIATE_MONEY = 10000;
export const PER_VARIATE_STONE_NUM = 1;
export const PER_VARIATE_VAL = 10;
export const VARIATE_CFG = fixed({ onekey_up_times: 3 });

// Challenge

/** Stars of a pet challenge by the heroes that died. */
export function GetPointByDieNum(deaths: number): number {
    return deaths <= 0 ? 3 : deaths === 1 ? 2 : deaths <= 999 ? 1 : -1;
}

const CHALLENGE_LEVELS = [65, 50, 50, 50, 56, 66, 76, 86, 96, 106, 116, 126, 136, 146, 156];

/** Team level that opens a chapter of the pet challenge. */
export function GetPetChallengeOpenLev(chapter: number): number {
    return entryAt(CHALLENGE_LEVELS, Math.floor(chapter / 3));
}

// Catching

export const ENABLE_PET_CATCH: number = 0;
export const PET_CATCH_OPN_LEV = 60;

/** Seconds to wait after so many catches. */
export function getPetCatchInterval(count: number): number {
    return entryAt([60, 300, 600, 1800, 3600, 7200, 7200], count);
}

// Boxes, park, draw, dungeon

/** Opening a box now costs so much of an item for each started minute. */
export const CONSUMPTION_PER_MINUTE_ID = ITEM.premiumMoney;
export const CONSUMPTION_PER_MINUTE_NUM = 5;
export const BTL_POS_ACT_GIFT = 301; // its activity type
export const BTL_POS_ACT_GIFT_COST = 5888; // premium money
export const PETPARK_LOTTERY_CIDS: readonly number[] = [
    3000001, 3000002, 3000003, 3000004, 3100000, 3100001, 3100002, 3100003, 3100005, 3100004,
];
export const PETPARK_LOTTERY_TIDS: readonly number[] = []; // not in use
/** Treasure draw: its item, and how many of it 1, 10 and 50 draws take. */
export const LOTTERY_TREASURE_COST_ITEM = ITEM.lotteryTreasureCostItem;
export const LOTTERY_TREASURE_ONE = 600;
export const LOTTERY_TREASURE_TEN = 5600;
export const LOTTERY_TREASURE_FIFITY = 26800;
export const TREASURE_TEN_GIFT = ITEM.treasureTenGift;
/** Card shown for each gift of the daily light-pet tip. */
export const LIGHT_PET_DAY_TIP_MOREL_CARD: ByNum<number> = {
    2900200: 12001015,
    2900201: 12001012,
    2900202: 12001014,
    2900203: 12001013,
    2900204: 12001000,
};
/** The bit of `ATTR.flags` from which the light pets take the place of the pet call. */
export const LIGHT_PETS_BIT = 56;
export const PET_CALL_PAGES = 5;
/** The park's type among the general lotteries, and the price of each number of draws. */
export const PET_PARK_LOTTERY = 1;
export const PET_PARK_PRICES: ByNum<number> = { 1: LOTTERY_TREASURE_ONE, 10: LOTTERY_TREASURE_TEN, 50: LOTTERY_TREASURE_FIFITY };
export const PET_DUNGEON_CGF = fixed({ giftId: 2800014, bossId: 3000000, swapNum: 10 });

/** The light pets can be visited once this page of the call is finished. */
export const LIGHT_PET_PAGE = 4;

/** Stars of one pass of the pet challenge. */
export const PET_CHALLENGE_MAX_STARS = 3;
/** Where the card that a window shows off comes from. Other codes name a card that was shown off. */
export const SHOW_SOURCE = { own: 100, pointRank: 101, crossServer: 102, crossServerTop: 103, preview: 104 } as const;
