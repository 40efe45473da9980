// What the battle shows and how it sounds.
import { fixed, isBossChainType, isStageType } from '#game';
import type { XY } from '#game';

/** On a stage or activity map, against a player, or the local scene of a pet catch. */
export const BATTLE_TYPE = { map: 0, player: 1, petCatch: 3 } as const;
export const BATTLE_STEP = { none: 0, meeting: 1, opening: 2, placing: 3, replay: 4, clearing: 5, closing: 6, result: 7 } as const;

// Slots 0 to 4 are a camp's front row, 5 to 9 the row behind.

export const HERO_SLOT = 7;
/** The slots from which a hero's two followers on the map are taken, the first that is filled. */
export const FOLLOWER_SLOTS = { mer: [6, 8, 5, 9], pet: [2, 1, 3] } as const;
export const FST_FORM_OFF = 5;
/** Added to a hero's slot, gives the one in front of him. */
export const PET_HERO_OFFSET = 5;
/** Reports count the slots of camp 2 from here. */
export const CAMP_POS_OFFSET = 50;
/** The unseen roles that cast the skills of a whole side. */
export const FAKE_ROLE_POS_ATK = -1;
export const FAKE_ROLE_POS_DEF = 49;

/** Size of the frame that battle positions are designed in; they move with the middle of the screen. */
export const BATTLE_POS_WH: readonly number[] = [720, 1280];

const points = (...xy: [x: number, y: number][]): readonly XY[] => xy.map(([x, y]) => ({ x, y }));
/** Eight layouts after each other, each with the ten positions of camp 2, then those of camp 1. */
const layouts = (camp2: readonly XY[], camp1: readonly XY[]): readonly (readonly XY[])[] =>
    Array.from({ length: 16 }, (_, i) => (i % 2 ? camp1 : camp2));

/** Layouts 0 to 2 are the battle's three position sets, 3 to 7 those of single battles. */
export const BATTLE_POS = layouts(
    points([163, 670], [254, 611], [343, 548], [437, 487], [527, 426], [71, 557], [161, 497], [252, 437], [344, 373], [437, 311]),
    points([157, 866], [267, 788], [379, 712], [490, 635], [598, 558], [214, 984], [324, 906], [437, 829], [545, 753], [655, 677]),
);
/** The same for the wide layout. */
export const BATTLE_POS_WEB = layouts(
    points([-57, 710], [34, 651], [123, 588], [217, 527], [307, 466], [-149, 597], [-59, 537], [32, 477], [124, 413], [217, 351]),
    points([297, 866], [407, 788], [519, 712], [630, 635], [738, 558], [354, 984], [464, 906], [577, 829], [685, 753], [795, 677]),
);
export const BATTLE_MAP_MASK_OFFSETY = 15; // px, wide layout
export const ROLE_SCALE_IN_BATTLE = 80; // percent

/** Buff of camp 2 from the rage rounds on. */
export const RAGE_BUFF_ID = 1;
export const SHIELD_BUFF_ID = 40570001;

/** Some roles are thrown off the field when they die; the chance (percent) goes by team level, an open bound is null. */
export const BATTLE_KICK_OFF_CFG = fixed({
    possibilities: [
        { min_lev: 1, max_lev: 40 as number | null, percentage: 50 },
        { min_lev: 41, max_lev: null, percentage: 50 },
    ],
    CARD_TYPES: [3200001, 3300000, 2100029, 3100006, 3200002, 93200001, 93300000, 92100029, 93100006, 93200002],
});

/** Activity types of the normal map chain. */
export function IsNormalBattle(activityType: number): boolean {
    return isStageType(activityType) || isBossChainType(activityType);
}

/** No role has a star display of its own. Not in use. */
export function GetStarMode(_kind: number, _rank: number): number {
    return 0;
}

export const BATTLE_SKIP_CFG = fixed({ show_skip_round: 1, btn_on: 'sxl_2_png', btn_off: 'wld_wd00429_5_png' });
/** The top battle speed, and the types in `s_common` that hold the free VIP level and the team level of each speed. */
export const SPEED_RULE = { top: 3, vipRow: 6, levelRow: 7 } as const;
export const BATTLE_GOD_SPEAK_TIME = 1500; // ms
/** Team levels at which battle speech always plays. */
export const BATTLE_SPEAK_CFG = fixed({ force: { min_lev: 20, max_lev: 40 } });

/** Battles of the server war are fought by three teams. If false, by one, with requests and a result window of their own. */
export const MSB_PK_3ROUND_SWITCHER: boolean = true;

// Result window

/** Image of the link to the server-opening events after a lost battle; none from day 15 on. */
export function GetBatFailSerOp(openDay: number): string {
    return openDay < 8 ? 'wd018_24_png' : openDay < 15 ? 'wd018_24_1_png' : '';
}

export const ACH_ACT_OPEN_LEV = 50;
export const EQP_STAR_LEV = 43;
