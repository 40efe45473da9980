// Bag, item use, composition, quick equipment.
import type { ByNum } from '#game';

export const BAG_BUY_MAX = 100;
export const BAG_SMELT_AUTO_VIP = 6;
/** Room of the pet bag. */
export const PET_PACK_SPACE_MAX = 20;

/** Equipment in the bag from which the smelter reminds. */
export function getBagRedNum(teamLevel: number): number {
    return teamLevel < 30 ? 20 : 30;
}

/** Items that are used as soon as they arrive. */
export function IsAutoUseItem(itemType: number): boolean {
    return (itemType >= 35030 && itemType <= 39999) || (itemType >= 35003 && itemType <= 35007) || itemType === 2230007;
}

/** Soul items: so many of them open a gift. */
export const SoulPackage: ByNum<readonly [needed: number, gift: number]> = {
    50014: [30, 1020609],
    50015: [30, 1020610],
    50016: [30, 1020611],
    50017: [30, 1020612],
    50018: [30, 1020613],
    50019: [30, 1020614],
    50020: [30, 1020615],
    50021: [30, 1020616],
    50022: [30, 1020619],
    50023: [30, 1020628],
    50024: [30, 1020629],
    50025: [30, 1020630],
    50026: [30, 1020631],
    50027: [30, 1020632],
    50028: [30, 1020633],
    50029: [30, 1020634],
    50030: [30, 1020635],
};
/** Seconds of a timed box that one unit of money buys. */
export const TM_BOX_MONEY_TIME = 36;
/** Voyage points for a minute of idle time. */
export const OFFLINE_GIFT_GOD_EXPLORE = 20;
/** Equipment that is announced when it comes with a group award: ten pieces in each of five series. */
export const GET_TIP_EQUIPS: readonly number[] = [90001400, 90002200, 90003200, 90004200, 90005200].flatMap(first =>
    Array.from({ length: 10 }, (_, i) => first + i),
);

export const COMPOSE_OPN_LEV = 36;
/** Open day of a recipe class; the others have none. */
export const COM_OPEN_DAY: ByNum<number> = { 1: 30, 2: 0, 5: 0, 6: 35 };
export const COMPOSE_DEFAULT_UNFOLD: number = 0;
export const QUICK_BUY_OPN_LEV = 20;

// Quick equipment; times in ms

export const ENABLE_QUICK_EQUIP: number = 0;
export const QUICK_EQUIP_OPEN_LEV = 30;
export const QUICK_NEW_EQUIP_SHOW_TIMER = 3000;
export const QUICK_NEW_EQUIP_SHOW_DELAY = 1600;
export const QUICK_NEW_EQUIP_SHOW_ITEM_DELAY = 100;
