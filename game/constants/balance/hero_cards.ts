// Hero cards, their looks and totems, god mercenaries. Card main types: 2 pets, 24 god mercenaries, 4 to 18 looks and companions.
import { ITEM, CARD_KIND, fixed, isRankedLookKind, RANKED_LOOK_KINDS, s_card, SYSTEM, TRAINING } from '#game';
import type { ByNum } from '#game';
import { TEXT } from '#texts';

/** What opens the pages on which looks grow, by main type. */
export const GROWTH_SYSTEMS: ByNum<number> = {
    [CARD_KIND.wing]: SYSTEM.wing,
    [CARD_KIND.mount]: SYSTEM.mount,
    [CARD_KIND.weapon]: SYSTEM.godWeapon,
    [CARD_KIND.talisman]: SYSTEM.talisman,
    [CARD_KIND.formation]: SYSTEM.formation,
    [CARD_KIND.state]: SYSTEM.state,
    [CARD_KIND.beast]: SYSTEM.beast,
    [CARD_KIND.lineage]: SYSTEM.lineage,
    [CARD_KIND.maid]: SYSTEM.maid,
    [CARD_KIND.warBook]: SYSTEM.warBook,
    [CARD_KIND.godSpear]: SYSTEM.godSpear,
    [CARD_KIND.specialArmour]: SYSTEM.specialArmour,
};

/** Skills that a new card of a type starts with. */
export const CARD_INIT_SKILL_NUM = 12;
export const MAX_RACE_TALENT_NUM = 4;

// Ranks and stars

const RANK_DAYS: ByNum<number> = { 11: 8, 21: 20 };
/** Open day needed to reach a rank, by main type. */
export const CardTypeRankUpNeedSvrDay: ByNum<ByNum<number>> = Object.fromEntries(RANKED_LOOK_KINDS.map(kind => [kind, RANK_DAYS]));
/** Ranks gained by one step of the one-key rank-up. */
export const DEFALT_SPEED_RATE = 1;
/** Steps that the rank-up bar divides a rank into: main types 4 to 7 and 10 to 13, then 15 to 18. */
export const MOUNT_HIGH_RANK_COUNT = 10;
export const MAID_HIGH_RANK_COUNT = 10;
export const REBORN_POWER_RANK_MONEY = 150000; // ordinary money beside the powder
/** Taps in a row after which the level-up hint shows. */
export const NEED_UP_COMBOS_FOR_TIP = 2;

/** Colour quality of a star title. */
export function GetStarNameQua(star: number): number {
    if (star < 81) return 10;
    if (star > 480) return 9;
    return star > 380 ? 8 : star > 280 ? 7 : 2 + Math.floor((star - 81) / 40);
}

/** Text of the rebirth button. */
export function GetReBirthName(quality: number): number {
    return quality >= 6 ? TEXT.divineRebirth : TEXT.rebirth;
}

/** Cards with a last talent have the open skill, attribute 212. */
export function HasOpenSkill(cardType: number): boolean {
    return !!s_card.Ins.Query(cardType)?.getTalent(12);
}

/** Skills that show stars instead of a level number. */
export function showStarGs(skillId: number): boolean {
    const type = Math.floor(skillId / 1000);
    return (
        (type >= 4000 && type < 4300) ||
        (type >= 10000 && type < 14000) ||
        (type >= 2500 && type <= 2527) ||
        (type >= 2600 && type <= 2654) ||
        (type >= 2300 && type <= 2309)
    );
}

/** Team level for boss maps fought from the world map. */
export const UBOSS_OPEN_LEV = 50; // not in use

// Looks

const SKIN_LIMITS: ByNum<number> = { 50: 5, 60: 10, 70: 20, 80: 30, 90: 40, 100: 50 };
/** Looks that may be activated, by main type and team level. */
export const SKIN_ACTIVE_LIMIT_INFO: ByNum<ByNum<number>> = {
    [CARD_KIND.wing]: SKIN_LIMITS,
    [CARD_KIND.mount]: SKIN_LIMITS,
    [CARD_KIND.weapon]: SKIN_LIMITS,
    [CARD_KIND.talisman]: SKIN_LIMITS,
    [CARD_KIND.dress]: SKIN_LIMITS,
    [CARD_KIND.maid]: SKIN_LIMITS,
};

const skinLevels = (mainType: number) => Object.keys(SKIN_ACTIVE_LIMIT_INFO[mainType] ?? {}).map(Number);

export function getSkinActiveLimit(mainType: number, teamLevel: number): number {
    return Math.max(
        0,
        ...skinLevels(mainType)
            .filter(lev => lev <= teamLevel)
            .map(lev => SKIN_ACTIVE_LIMIT_INFO[mainType][lev]),
    );
}

/** Team level from which no more looks may be activated than before. */
export function getSkinActiveMaxLev(mainType: number): number {
    return skinLevels(mainType).at(-1) ?? 0;
}

/** Team level that allows the first look, -1 for main types without any. */
export function getSkinActiveMinLev(mainType: number): number {
    return skinLevels(mainType)[0] ?? -1;
}

/** Stars from here on allow a pet no more of its activation items. */
export const PET_ACTIVE_TOP_STAR = 7;

/** Activation items that a pet of a soul level may take in all. */
export function GetPetActiveLimit(soulLevel: number): number {
    return 10 * Math.min(soulLevel, PET_ACTIVE_TOP_STAR);
}

/** A formation takes one skin skill from a look of each of these main types; lists of skin skills are in this order. */
export const SKILL_MAIN_TYPES: readonly number[] = [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman];
export const SKIN_SKILL_NUM = 4;
/** Order of the skin skills on screen. */
export const SKIN_SKILL_CFG = fixed({ main_types: [CARD_KIND.mount, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.talisman] });

// God mercenaries: ranks up

export const GM_UP_COST_ITEM1 = ITEM.godPill;
export const GM_UP_EXP1 = 20; // experience of one such item
export const GM_UP_COST_ITEM2 = ITEM.highGodPill;
export const GM_UP_EXP2 = 50;
/** The third way: money for each point of experience. */
export const GM_UP_COST_ITEM = ITEM.money;
export const GM_UP_COST_NUM_PER = 500;

// God mercenaries: ranks at which something opens

export const GOD_MER_HIGHEST_LEV = 161; // soul equipment
export const GM_ESKILL1_LEV_RANK = 101;
export const GM_ESKILL2_LEV_RANK = 241;
/** 0: an exclusive skill opens with the highest rank that a soul level allows; else with the soul level itself. */
export const GM_ESKILL_STAR_OR_RANK: number = 0;
export const GM_FORGET_SKILL_LEV = 181;
export const GM_SKILL_INDEX_LEV: readonly number[] = [51, 81, 121, 151, 201, 221, 261, 281];
/** A star up needs a multiple of this rank, above ten times the star. */
export const GOD_MER_SUB_LEV = 10;

// God mercenaries: skills and equipment

/** Top level of a skill; ids no further apart are levels of one skill. */
export const GM_SKILL_UP_LEV = 5;
export const GM_SKILL_UP_RATE = 20;
export const GM_SKILL_EFFECT_TIME2 = 1500; // ms; not in use
/** Whether an empty skill slot offers to buy a box. */
export const ENABLE_GM_SKILL: number = 0; // not in use: boxes open by rank
export const GM_EQUIP_STAR_MAX = 7;
export const NOT_SHOW_ARTIFACT_ID: readonly number[] = [];

/** Fetter list: rows shrink towards its ends; `item_order` sorts relative types. */
export const MER_FETTER = fixed({
    list_item_scale_min: 0.9,
    list_item_scale_max: 1,
    item_order: [101, 109, 102, 104, 105, 103, 106, 107, 108, 201, 202, 204, 205, 203, 206, 301, 302, 303, 304, 305, 306],
    type_cfg: { 1: { item_bg: 'jpg11_jpg' }, 2: { item_bg: 'jpg12_jpg' }, 3: { item_bg: 'jpg13_jpg' } } as Record<
        number,
        { item_bg: string }
    >,
});

// Totems: the card of a totem type, then pictures by card

export const TOTEM_CARD_ID: ByNum<number> = {
    1: 27000001,
    2: 27000002,
    3: 27000003,
    101: 27000101,
    102: 27000102,
    103: 27000103,
    104: 27000104,
    105: 27000105,
    106: 27000106,
    107: 27000107,
    108: 27000108,
};
export const TOTEM_SKILL_BG_IMG: ByNum<string> = {
    27000001: 'wdw_37_111_png',
    27000002: 'wdw_37_112_png',
    27000003: 'wdw_37_113_png',
    27000101: 'wdw_37_101_png',
    27000102: 'wdw_37_102_png',
    27000103: 'wdw_37_103_png',
    27000104: 'wdw_37_104_png',
    27000105: 'wdw_37_105_png',
    27000106: 'wdw_37_106_png',
    27000107: 'wdw_37_107_png',
    27000108: 'wdw_37_108_png',
};
export const TOTEM_SKILL_IMG: ByNum<string> = {
    27000001: 'vxbg1595_111_png',
    27000002: 'vxbg1595_112_png',
    27000003: 'vxbg1595_113_png',
    27000101: 'totem_101_png',
    27000102: 'totem_102_png',
    27000103: 'totem_103_png',
    27000104: 'totem_104_png',
    27000105: 'totem_105_png',
    27000106: 'totem_106_png',
    27000107: 'totem_107_png',
    27000108: 'totem_108_png',
};

// Card-point rankings of kind 0 and 1

const effects = (kind: number, prefix: string) =>
    (
        [
            [1, 1],
            [2, 2],
            [3, 3],
            [4, 10],
            [11, 50],
        ] as const
    ).map(
        ([first, last], i) =>
            [first, last, kind, `${prefix}_chenghao${i + 1}A`, `${prefix}_chenghao${i + 1}B`, `${prefix}_No${i + 1}`] as const,
    );
const backgrounds = (kind: number, img: string) =>
    (
        [
            [1, 1],
            [2, 5],
            [6, 10],
            [11, 20],
            [21, 500],
        ] as const
    ).map(([first, last]) => [first, last, kind, img] as const);

/** Effects of a place: two parts of its title, then its number. */
export const CARD_POINT_EFF_RES_INFO: readonly (readonly [
    first: number,
    last: number,
    kind: number,
    titleA: string,
    titleB: string,
    rank: string,
])[] = [...effects(0, 'cw'), ...effects(1, 'hb')];
export const CARD_POINT_CS_BG_INFO: readonly (readonly [first: number, last: number, kind: number, img: string])[] = [
    ...backgrounds(0, 'vxbg364_png'),
    ...backgrounds(1, 'vxbg365_png'),
];

/** Skill slots of a card beside its main skill, and its talent slots. */
export const D_CARD_SKILL_SKILL_MAX = 12;
export const TALENT_SKILL_NUM_MAX = 12;
/** The same as god mercenaries and pets use them. */
export const D_GM_SKILL_SKILL_MAX = 3;
export const GM_TALENT_SKILL_NUM_MAX = 12; // not in use
export const D_PET_SKILL_SKILL_MAX = 12; // not in use
export const PET_TALENT_SKILL_NUM_MAX = 0; // not in use
/** Skills and master skills that a god mercenary has from amulets. */
export const GOD_MER_AMULET_NUM_MAX = 10;
export const GOD_MER_AMULET_MASTER_MAX = 3;
/** Extension skills of one kind. */
export const EXT_SKILL_NUM_MAX = 4;

/** True when cards of that main type take the training. */
export function canTrainCardTake(mainType: number, training: number): boolean {
    if (training === TRAINING.pills) return isRankedLookKind(mainType) || mainType === CARD_KIND.ring;
    if (training === TRAINING.pet) return mainType === CARD_KIND.mercenary;
    return training === TRAINING.look && mainType in SKIN_ACTIVE_LIMIT_INFO;
}
