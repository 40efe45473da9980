// Shops, conversions, auctions. Prices are premium money unless an item is named.
import { ITEM, fixed } from '#game';
import type { ByNum } from '#game';

// Senior team shop: one bracket of team levels each, with a currency of its own

export const SENIOR_SHOP_MIN_LEVS: readonly number[] = [60, 80, 100, 120, 140, 160, 180, 200, 220, 240, 260, 280];
export const SENIOR_SHOP_MAX_LEVS: readonly number[] = [79, 99, 119, 139, 159, 179, 199, 219, 239, 259, 279, 299]; // not in use
export const SENIOR_SHOP_TYPEID: ByNum<number> = {
    60: 560,
    80: 561,
    100: 562,
    120: 563,
    140: 564,
    160: 565,
    180: 566,
    200: 567,
    220: 568,
    240: 569,
    260: 570,
    280: 571,
};

// Fashion shop: its currency, and how the bag counts it

export const SHOP_FASHION_COST = 100;
export const SHOP_FASHION_COST_INBAG = 1; // not in use

// Soul-equipment shops: item of a paid reset, free resets of the privilege, quick purchase of their currency

export const GM_SOUL_EQP_SHOP_RESET_COST_ITEM_TYPE = ITEM.soulShopResetItem;
export const GM_SOUL_EQP_SHOP_RESET_COST = 1;
export const ARTIFACT_PRIVILEGE_NUM = 5;
export const GM_GOD_SOUL_COIN_COST = 5000; // not in use
export const GM_GOD_SOUL_COIN_BUY = 2000; // not in use

// Conversions

const coins = (costNum: number, AwardNum: number) => ({ costItem: ITEM.premiumMoney, costNum, AwardNum });
/** Price and yield of the n-th conversion into soul coins. */
export const GODMER_EQUIP_SOUL_COIN_NUM: ByNum<Readonly<ReturnType<typeof coins>>> = {
    1: coins(0, 80),
    2: coins(2488, 100),
    3: coins(2988, 100),
    4: coins(4188, 120),
    5: coins(4788, 120),
    6: coins(6738, 150),
    7: coins(7488, 150),
    8: coins(7488, 150),
    9: coins(9988, 200),
    10: coins(9988, 200),
    11: coins(9988, 200),
    12: coins(9988, 200),
    13: coins(12488, 250),
    14: coins(14988, 250),
    15: coins(14988, 250),
    16: coins(14988, 250),
    17: coins(14988, 250),
    18: coins(17988, 300),
    19: coins(17988, 300),
    20: coins(17988, 300),
    21: coins(17988, 300),
    22: coins(17988, 300),
    23: coins(23988, 400),
    24: coins(29988, 400),
    25: coins(29988, 400),
    26: coins(29988, 400),
    27: coins(29988, 400),
    28: coins(29988, 400),
    29: coins(29988, 400),
    30: coins(29988, 400),
};
export const TRAINING_BUY_TRAINING_VAL_COST_ITEM = ITEM.money;
export const RAINING_BUY_TRAINING_AWARD_NUM = 1000;
export const GUILD_CONVERT_COST = 200;
export const GUILD_CONVERT_GET = 1000;
export const GUILD_CONVERT_MAX = 5;

// Other shops

export const SSJS_SHOP_RE_COST = 500;
export const LOTTERY_PETPARK_COST_ITEM = ITEM.lotteryPetparkCostItem;
export const ZERO_OPEN_LEV = 52;

// Auction house

export const ENABLE_AUCTION: number = 1;
export const AUCTION_SELL_MAX = 20;
export const AUCTION_SELL_OPEN_LEV = 28;
export const AUCTION_MAX_TYPE = 33; // not in use
export const GO_AUCTION_TIP_CD = 10; // minutes

// Guild auction and its fund

export const FAMILY_AUCTION_OPEN_LEV = 3; // guild level; not in use
export const FML_AUCTION_RATE = 1.1; // to the next bid
/** The fund is shared by so many members at least, by those with this daily activity. */
export const AUCTION_SHARE_BASE = 30;
export const FAMILY_AUCTION_FUND_MIN_VAL = 120;
export const FAMILY_AUCTION_FUND_END_TIME = fixed({ hour: 23, minuter: 30, second: 0 });
