// Bag, item use, composition, quick equipment.
import type { ByNum } from '#game';

export const BAG_BUY_MAX = 100;
export const BAG_SMELT_AUTO_VIP = 6;
/** More cells of the bag than that must be free before items are claimed or bought. */
export const ROOM_FOR_AWARDS = 20;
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
/** Voyage points in one `ITEM.idleGainItem`, which is worth an hour. */
export const IDLE_GAIN_ITEM_POINTS = 60 * OFFLINE_GIFT_GOD_EXPLORE;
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

/** The data sets of `VQComAttrMgr`. */
export const DATA_SET = { identity: 0, player: 1, items: 2 } as const;

/** Packages: the `package_type` of an item. */
export const PKG = {
    none: 0,
    general: 1,
    equipment: 3, // counts against the bag's capacity
    boxes: 4,
    redEquipment: 5,
    godEquipment: 6,
    pets: 7,
    gmEquipment: 9, // of god mercenaries
    gmArtifacts: 10,
    announced: 11, // each gain opens a window of its own
    petEquipment: 12,
    giftPackages: 13,
    secondGodEquipment: 14,
    chips: 15,
    petEquipmentBoxes: 16,
} as const;

/** Attributes of an item instance. A name that begins with `first` starts a run of numbers. */
export const ITEM_ATTR = {
    count: 1,
    locked: 2, // non-zero: god-mercenary equipment that is not offered as material
    enhance: 3,
    markA: 4, // drawn on the icon
    markB: 7, // drawn on the icon
    obtainedAt: 9, // server seconds
    point: 11, // score of a red piece
    godAttrs: 13, // list of `GEqpAttr`
    firstExtraEffect: 200, // 200 to 205: effect ids of the extra attributes
    firstExtraValue: 250, // 250 to 255: their values
    amuletSlot: 370, // in which of its wearer's slots an amulet is
    firstPendingSkill: 371, // 371 to 373: refreshed attribute skills that are not saved yet
    wearer: 374, // uid of the card that wears it; 0 free
    amuletMark: 375, // 1 on an amulet kept as material; on a starshine amulet its element + 1
    amuletStar: 376,
    firstSkill: 377, // 377 to 381: skills of an amulet
    firstAttributeSkill: 382, // 382 to 384: attribute skills of a starshine amulet
    firstPetAttrType: 385, // 385 and 386: effect ids rolled for pet equipment
    firstPetAttrValue: 388, // 388 and 389: their values
    petSkill: 391, // the skill of pet equipment
} as const;

/** Methods of a gain group that many features use. `gainActions.ts` lists all, with what each does. */
export const GAIN = {
    toasts: 23, // purchases and sales
    newAmulets: 35, // each amulet is shown, then the award window
    silent: 75, // the feature shows its own result: battles, draws, composition
    lotteryBox: 90, // shown when the light stops
    goldenEggs: 99, // shown when the hammer has struck
    wheel: 102, // shown when the pointer stops
    diceWalk: 116, // shown when the piece stops
    diceEvent: 121, // shown when the wheel closes
    envelope: 173, // a red envelope's own window shows it
    recruitShow: 188, // toasts, and the show of each rare card
    climb: 193, // a challenge on a floor of the climb
    awardWindow: 201, // claims
    expTeam: 206, // the idle gains of an experience team, which shows their experience itself
    contendSweep: 217, // the award window, with the score that was won
    luckyBox: 221, // shown when the wheel of the treasure map stops
} as const;

/** The pages of the splitting window. */
export const SPLIT_PAGE = { equipment: 1, looks: 2, godChips: 4, artifacts: 5 } as const;
/** The create types that the tabs of the compose window list. */
export const COMPOSE_TAB = { items: 1, soulItems: 10 } as const;
