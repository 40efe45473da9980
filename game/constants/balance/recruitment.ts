// Altars and recruit draws, the god king, battle positions and formations.
import { fixed, GOAL } from '#game';
import type { ByNum } from '#game';

/** Items that pay a draw in place of its price; only draws of 1, 10 and 50 have one. */
export function GetMoneyCost(count: number): number {
    return count === 1 || count === 10 || count === 50 ? count : 0;
}

/** Premium money for each recruit. */
export function GetRecruitCost(count: number): number {
    return count === 1 ? 3000 : count === 10 || count === 30 ? 2640 : 0;
}

/** List price of a recruit, and the discount on it while activity 302 runs. */
export const GOD_SOUL_ONE_COST = 3000;
export const GOD_SOUL_COST_DIS = 0.7;
/** List price of a seal. */
export const OnebaoshiPrice = 10;

/** Package that holds so many seals. */
export function GetSealPcakageId(count: number): number {
    return count === 1 ? 14000101 : count === 10 ? 14000102 : count === 50 ? 14000103 : 0;
}

export const GM_DISCOUNT_RATE = 0.5;
/** Points for one extra recruit, and the VIP level that may take it. */
export const MAX_EXTRA_LOTTERY_NUM = 1000;
export const GOD_MER_EXTRA_OPEN_VIP = 1;
/** Points from which the player chooses how many to recruit: extra recruits, then the altar. */
export const PET_RECRUIT_NUM = 5000;
export const PET_CALL_THE_ALTAR_NUM = 600;
export const PET_BASIC_CALL_LEV = 120;
export const PET_HIGH_LEVEL_CALL_LEV = 120;
/** Gift of recruit order 1, 2 and 3. */
export const GM_EXTRA_RECRUIT_GIFT: readonly number[] = [1020603, 1020604, 1020605];
export const GM_RECRUIT_CFG = fixed({
    orders: {
        1: { enable_img: 'vxbg1259_1_png', disable_img: 'vxbg1259_1_png' },
        2: { enable_img: 'vxbg1260_1_png', disable_img: 'vxbg1260_1_png', banner: 'vxbg1260_2_png' },
        3: { enable_img: 'vxbg1261_1_png', disable_img: 'vxbg1261_1_png', banner: 'vxbg1261_2_png' },
    } as Record<number, { enable_img: string; disable_img: string; banner?: string }>,
});
/** The achievement type that opens a recruit order early. */
export const RECRUIT_UNLOCK_GOALS: ByNum<number> = { 2: GOAL.secondRecruitOrder, 3: GOAL.thirdRecruitOrder };
/** Recruit show, ms from its start: the mercenary, first effect, last effect, end. */
export const GM_RECRUIT_SHOW_DELAY: readonly number[] = [2000, 1200, 1500, 10000];
export const ENABLE_GMRECRUIT_SHOW_SKIP: number = 0;
export const GM_SOUL_EQP_OPEN_LEV = 1;
/** Positions that a mercenary record may hold open at once. */
export const GMC_CARD_OPEN_MAX = 2;

// God king

/** God-trial floor to pass. */
export const GOD_KING_PALACE_OPEN_FLOOR = 800;
/** Two models take turns: px that one slides, ms for each of them, ms between two turns. */
export const GOD_KING_PALACE_ANI_CGF = fixed({ offsetX: 350, duration: 2, CD: 6000 });

// Positions and formations

/** Formation types that rules name; those of troops stand in `TRUP_TYPE2FORM_TYPES`. */
export const FORM_TYPE = {
    main: 0,
    glory: 1,
    trialFire: 5,
    trialWater: 6,
    trialWood: 7,
    expedition: 8,
    expeditionSquad: 9,
    huntBoss: 13,
    petChallenge: 14,
    chipPk: 18,
    guildContend: 19,
    coop: 255,
} as const;
/** A troop is three formations of one player that fight one after another. */
export const TROOP = { serverWar: 1, guildRace: 2, godTrial: 3, mine: 4 } as const;
export const TRUP_EXTRA_FORMATION_MAX = 3;
export const TRUP_TYPE2FORM_TYPES: ByNum<readonly number[]> = { 1: [10, 11, 12], 2: [15, 16, 17], 3: [20, 21, 22], 4: [23, 24, 25] };
/** Battle positions of god mercenaries in their order: of the whole formation, and of the four co-op seats. */
export const GM_POS_SORT: readonly number[] = [7, 9, 2, 4, 6, 10, 1, 5];
export const GM_TEAM_POS_SORT: readonly number[] = [7, 9, 2, 4];
export const GOD_MER_TEAM_POS_DIC_OPEN_LEV = 55;
/** Extra positions: open from the open level on, or bought before from the buy level on. */
export const PET_BTL_POS_INFO: ByNum<readonly [buyLevel: number, openLevel: number, unused: number, price: number, packageId: number]> = {
    9: [1, 30, 0, 0, 0],
    2: [1, 45, 0, 0, 0],
    4: [1, 60, 0, 0, 0],
    6: [1, 80, 0, 888, 1460101],
    10: [1, 100, 0, 3888, 1460102],
    1: [1, 120, 0, 6888, 1460103],
    5: [1, 140, 0, 16888, 1460104],
};
export const POS_BUFF_CFG = fixed({ GM: { active_icon: 'vxbg1239_png', inactive_icon: 'vxbg1238_png' } });

/** In position buffs all super elements count together as this one. */
export const ANY_SUPER_ELEMENT = 100;
/** The first of the super elements stands for all of them in filters, and on starshine amulets. */
export const FIRST_SUPER_ELEMENT = 101;

/** The numbers of draws that the recruit buttons offer. */
export const RECRUIT_COUNTS = [1, 10, 50];
