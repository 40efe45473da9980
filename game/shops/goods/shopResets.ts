import {
    AchieveMgr,
    ARTIFACT_PRIVILEGE_NUM,
    ATTR,
    GOAL,
    MINE_PRIVALEGE_REFRESH_TIMES,
    ownAttr,
    s_shop,
    s_vip_2,
    SHOP,
    VIP_RIGHT,
    VQShopMgr,
    type ByNum,
} from '#game';

/** The VIP right that says how often a shop may be reset in a day. */
export const SHOP_RESET_RIGHTS: Readonly<Record<number, number>> = {
    [SHOP.viePoints]: VIP_RIGHT.vieShopResets,
    [SHOP.godTrial]: VIP_RIGHT.godTrialShopResets,
    [SHOP.artifacts]: VIP_RIGHT.artifactShopResets,
    [SHOP.mine]: VIP_RIGHT.mineShopResets,
};

/** What a privilege adds to that, and the achievement type that is reached while it runs. */
const EXTRA_RESETS: ByNum<{ goal: number; resets: number }> = {
    [SHOP.godTrial]: { goal: GOAL.artifactPrivilege, resets: ARTIFACT_PRIVILEGE_NUM },
    [SHOP.artifacts]: { goal: GOAL.artifactPrivilege, resets: ARTIFACT_PRIVILEGE_NUM },
    [SHOP.mine]: { goal: GOAL.minePrivilege, resets: MINE_PRIVALEGE_REFRESH_TIMES },
};

/** The resets that a day allows; in the god mercenaries' shops the free ones. @param isReached tells of an achievement type */
export function shopResetsAllowed(type: number, vip: number, isReached: (goal: number) => boolean): number {
    const extra = EXTRA_RESETS[type];
    return s_vip_2.Ins.Query(SHOP_RESET_RIGHTS[type], vip) + (extra && isReached(extra.goal) ? extra.resets : 0);
}

/** The resets that the player has not used today. */
export function shopResetsLeft(type: number): number {
    const allowed = shopResetsAllowed(type, ownAttr(ATTR.vipLevel), goal => AchieveMgr.Ins.isCanGetOrDone(goal));
    return Math.max(0, allowed - (VQShopMgr.Ins.GetShopByType(type)?.GetResetNum() ?? 0));
}

/** Whether a reset changes anything: goods of the table aren't drawn anew, but can be bought again. */
export const hasUseOfReset = (type: number): boolean =>
    !s_shop.Ins.Query(type) || VQShopMgr.Ins.GetShopArr(type).some(good => good.hasByeNum);
