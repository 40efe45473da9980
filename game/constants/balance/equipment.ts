// Equipment, jewels, amulets, active equipment.
import { ITEM } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

/** Positions of the role's equipment, numbered from 1. */
export const EQUIP_MAX_NUM = 10;
/** Level and quality from which equipment has extra attributes. */
export const EQUIP_WITH_EXTRA_ATTR_LEV_REQ = 45;
export const EQUIP_WITH_EXTRA_ATTR_QUA_REQ = 4;

/** Colours of a rolled attribute: the highest percentage of each. */
export const FORGE_EQUIP_PER_MAX_WHITE = 10;
export const RED_EQUIP_PER_MAX_GREEN = 25;
export const RED_EQUIP_PER_MAX_BLUE = 50;
export const RED_EQUIP_PER_MAX_PURPLE = 75;
export const RED_EQUIP_PER_MAX_GOLD = 100; // not in use

/** Where a rolled value lies in its range, in percent. */
export function GetForgeEquipPointByVal(value: number, min: number, max: number): number {
    return max <= min ? 100 : Math.max(0, Math.min(100, Math.round((100 * (value - min)) / (max - min))));
}

/** Colour quality of an attribute by its roll in percent. */
export function GetRedEquipQua(percent: number): number {
    return percent <= RED_EQUIP_PER_MAX_GREEN ? 2 : percent <= RED_EQUIP_PER_MAX_BLUE ? 3 : percent <= RED_EQUIP_PER_MAX_PURPLE ? 4 : 5;
}

/** The same for forged equipment, which also has white attributes. Not in use. */
export function GetForgeEquipQua(percent: number): number {
    return percent <= FORGE_EQUIP_PER_MAX_WHITE ? 1 : GetRedEquipQua(percent);
}

const POS_PRIORITY = [5, -1, 1, 4, 3, 9, 8, 7, 6, 2];

/** Place of an equipment position in lists, the lowest first. */
export function GetEquipPosPriority(pos: number): number {
    return POS_PRIORITY[pos - 1] ?? -1;
}

export const ROLE_EQUIP_MAGIC_EFFECT_TIME1 = 1500; // ms
export const ROLE_EQUIP_MAGIC_EFFECT_TIME2 = 650;
/** 0: an enhancement suit counts only up to the one that the player has activated. */
export const AUTO_ACTIVE_EQUIP_ENHANCE_SUIT: number = 0;

// Jewels

export const NEW_JEWEL_OPEN_LEV = 2; // enchant rank of the position
export const NEW_JEWEL_SENIOR_MIN_LEV = 10;
export const NEW_JEWEL_PKG_NUM = 3;
/** Text of a failed jewel creation by its value; the last row serves all others. */
export const GEM_CREATE_FAIL_INFO: ByNum<readonly [from: number, to: number, strid: number]> = {
    1: [1, 3, TEXT.forgeFailedFewJewelChips],
    2: [4, 6, TEXT.forgeFailedJewelChips],
    100: [-1, -1, TEXT.jewelForgeFailed],
};

/** Seal stones for so many draws. */
export function GetSealCost(count: number): number {
    return count === 1 ? 100 : count === 10 ? 950 : count === 50 ? 4680 : 0;
}

/** Free-VIP levels of composing all at once. */
export const ONE_KEY_COMPOSE_VIP_LEV = 5;
export const ONE_KEY_JEWEL_COMPOSE_VIP_LEV = 5;

// Other equipment

/** Enhancement levels of god-mercenary equipment for each extra attribute. */
export const GME_ATT_LEV = 3;
export const HERO_EQUIP_QUA_VALUE = 5; // preselected in the sale of hero equipment
export const HERO_EQUIP_QUA_VALUE_SELECT_LEV = 100;
/** Handbook master types from here on have no name. */
export const HANDBOOK1_BEGIN = 20000;
/** Premium money for a point of missed activity experience: soul, then god activity. */
export const SOUL_BACK_COST = 10;
export const GOD_BACK_COST = 300;

// Amulets

export const AMULET_PROTECT_TYPEID = ITEM.amuletProtect;
/** Stars from which a star-up can be protected, and a skill recast. */
export const AMULET_PROTECT_USE_LEV = 6;
export const AMULET_RECAST_STAR_LEV = 8;
/** Amulets of lower qualities are composed. */
export const AMULET_QUALITY = 8;
/** Whether skills that the mercenary already has are refused. */
export const ENABLE_GM_HUFU_SKILL_CHECK: number = 0;
export const STARSHINE_AMULET_SKILL4_LOCK_LEV = 10;
export const STARSHINE_AMULET_SKILL5_LOCK_LEV = 15;
export const STARSHINE_AMULET_REFRESH_COST = 1; // of item 933, as the next
export const STARSHINE_AMULET_INHERITED_COST = 10;
/** Item and amount of each kind of change. */
export const STARSHINE_AMULET_CHANGE_COST_TYPE: ByNum<number> = {
    1: ITEM.giftMoney,
    2: ITEM.giftMoney,
    3: ITEM.giftMoney,
    4: ITEM.godKingSpar,
};
export const STARSHINE_AMULET_CHANGE_COST_NUM: ByNum<number> = { 1: 5000, 2: 5000, 3: 5000, 4: 10000 };
export const STARSHINE_AMULET_SHOW_SKILL: readonly number[] = [4700005, 4701005, 4702005, 4703005, 4713005];
export const STARSHINE_AMULET_SHOW_ATTR: readonly number[] = [14002006, 14004006, 14005006];
/** Stars that one attribute of god equipment can reach. */
export const MAX_GEQP_ATTR_STAR = 10;

/** Types of active equipment: the tracks that liveness points raise. */
export const LIVENESS = { daily: 1, god: 2, guild: 3, fourth: 4, godEquipment: 5 } as const;

/** The group of `s_item_create` that holds the recipes of jewels. */
export const JEWEL_RECIPES = 7;
/** The position of a god mercenary's artifact. */
export const POS_GOD_EQUIP = 11;
/** Amulet slots of a god mercenary. */
export const AMULETNUM = 2;
export const AMULET_SLOTS: readonly number[] = [1, 2];
/** The master types of `s_equip_suit`, by what they count. */
export const MASTER = { stars: 5, equipment: 6, enhancement: 7, jewels: 8, godMercenaries: 11, godEquipment: 12 } as const;
