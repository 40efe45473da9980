import { AchieveMgr, ARTIFACT_PRIVILEGE_NUM, ATTR, ownAttr, s_vip_2, SHOP, VQShopMgr } from '#game';

/** The achievement type that is reached while the artifact privilege runs. */
export const ARTIFACT_PRIVILEGE_ACH = 160223;

/** The VIP right that says how often a shop may be reset in a day. */
export const SHOP_RESET_RIGHTS: Readonly<Record<number, number>> = {
    [SHOP.activityPoints]: 102,
    [SHOP.godTrial]: 100,
    [SHOP.artifacts]: 76,
    [SHOP.mine]: 112,
};

/** The resets that a day allows; in the god mercenaries' shops the free ones. */
export function shopResetsAllowed(type: number, vip: number, hasArtifactPrivilege: boolean): number {
    const hasExtra = hasArtifactPrivilege && (type === SHOP.artifacts || type === SHOP.godTrial);
    return s_vip_2.Ins.Query(SHOP_RESET_RIGHTS[type], vip) + (hasExtra ? ARTIFACT_PRIVILEGE_NUM : 0);
}

/** Those that the player has not used today. */
export function shopResetsLeft(type: number): number {
    const vip = ownAttr(ATTR.vipLevel),
        allowed = shopResetsAllowed(type, vip, AchieveMgr.Ins.isCanGetOrDone(ARTIFACT_PRIVILEGE_ACH));
    return Math.max(0, allowed - (VQShopMgr.Ins.GetShopByType(type)?.GetResetNum() ?? 0));
}
