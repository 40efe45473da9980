// The player character: level, rank, role skills, souls, experience.
import { fixed, ITEM, OFFLINE_PRIVILEGE_VIP } from '#game';
import type { ByNum } from '#game';

/** From this team level on the player raises the level by hand. */
export const AUTOLEVUP_MAX = 200;
/** Rank of rebirth, and the rank from which reborn powder may lead there. */
export const REBORN_RANK_LEV = 20;
export const REBORN_PODWER_RANK_LEV = 19;

/** Whether a rank brings a new model. */
export function isShowNewModelWnd(_card: unknown, rank: number): boolean {
    return (rank - 1) % 3 === 0 && rank <= REBORN_RANK_LEV + 1;
}

export const SHOW_JOB_RBT_LEV = 1;

/** Role skill of each slot, until the player orders them. */
export function GetDefSkillOrder(): Record<number, number> {
    return { 1: 1, 2: 2, 3: 3, 4: 4, 5: 5 };
}

export const ROLE_SKILL = fixed({ reset_cost: { itemtype: ITEM.giftMoney, item_data: 1000 } });
export const ONE_KEY_SKILL_LEV_COST_ITEMTYPE = ITEM.money;

/** Soul slots of a soul level; item 913 opens them. */
export const SOUL_POS_NUM = 4;
export const SOUL_POS_OPEN_COST_ITEM = ITEM.soulPosOpenCostItem;

/** Image of a decoration slot whose decoration has none. */
export const DECORATION_CFG = fixed({
    default_img: { 1: 'item_2006099_png', 2: 'item_2007099_png', 3: 'item_2008099_png' } as Record<number, string>,
});
/** Whether the tabs of looks wait for their activation level and day. */
export const ENABLE_FASHION_TAB_LIMIT: number = 0;
export const PRIVILEGE_ACHIEVE_TYPE_NAME: ByNum<string> = { 1: '特權展示', 2: '成就展示' };
export const OFFLINE_INCOME_CFG = fixed({ privilege_svip_lev: OFFLINE_PRIVILEGE_VIP });

// Experience ball and experience return

export const EXP_BALL_CFG = fixed({
    open_lev: 55,
    open_day: 1,
    /** [item, amount] of each way to take it. */
    get_cost: { 0: [], 1: [ITEM.giftMoney, 1000], 2: [ITEM.premiumMoney, 200] } as Record<number, number[]>,
    preview_exp_mult: 2,
    item_fly_delay: 100, // ms
    item_fly_min: 5,
    item_fly_max: 20,
});

/** Part of the experience that comes back free, for gift vouchers and for premium money. */
export const EXP_RETURN_FREE_PER = 0.5;
export const EXP_RETURN_GIFT_PER = 0.7;
export const EXP_RETURN_EMONEY_PER = 1;

/** Gift vouchers for one return of a kind. */
export function GetExpReturnGCost(kind: number): number {
    return [0, 300, 500, 1000, 0, 100, 100, 300][kind] ?? 0;
}

/** Premium money for one return of a kind. */
export function GetExpReturnECost(kind: number): number {
    return [0, 60, 150, 300, 0, 30, 30, 60][kind] ?? 0;
}

/** Job lines; each has a man's and a woman's job. */
export const JOB_LINES: readonly number[] = [1, 2, 3, 4, 5];
/** Stages of a job. A hero begins at the first; the player is shown the transfers since then. */
export const JOB_STAGE = { first: 2, last: 10 } as const;
/** The first job skills, which have a soul each. */
export const SKILL_SOUL_POSITIONS = 8;
