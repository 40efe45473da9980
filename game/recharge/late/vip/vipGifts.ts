import {
    AchieveMgr,
    ATTR,
    EMoney2Real,
    GOAL_CATEGORY,
    ownAttr,
    s_achieve,
    s_item_type,
    s_vip_2,
    s_vip_right,
    ui,
    VIP_RIGHT,
    type s_achieve_item,
    type s_gift_item,
} from '#game';
import type { VipHeadSkin } from '#types';
import { TEXT } from '#texts';

export const paidVip = (): number => ownAttr(ATTR.vipLevel);
export const neededForVip = (level: number): number => s_vip_2.Ins.Query(VIP_RIGHT.payments, level);

/** The gift of a paid level. */
export function vipGoal(level: number): s_achieve_item | undefined {
    return s_achieve.Ins.CacheNew(s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.vipLevels)[level - 1]);
}

export const isVipGiftDue = (level: number): boolean => {
    const goal = vipGoal(level);
    return !!goal && AchieveMgr.Ins.CanGet(goal.AchieveType, goal.GoalVal);
};

/** What a level is advertised with: its gift's rarest item, of several the last. */
export function GetTblTxt(gift: readonly s_gift_item[]): string {
    const items = gift.map(it => s_item_type.Ins.Query(it.itemtype)),
        best = Math.max(...items.map(it => it?.quantity ?? 0));
    return items.findLast(it => it?.quantity === best)?.name ?? '';
}

/** The paid level, and the way to the next. */
export function showPaidVip(head: VipHeadSkin | undefined): void {
    const vip = paidVip(),
        exp = ownAttr(ATTR.vipExp),
        isTop = vip >= s_vip_right.Ins.MaxVip,
        needed = neededForVip(vip + 1);
    ui.SetText(head?.vip, vip);
    ui.SetPrgCustomText(head?.pb, isTop ? 1 : exp, isTop ? 1 : needed, isTop ? '' : `$${EMoney2Real(exp)} / $${EMoney2Real(needed)}`);
    if (isTop) ui.SetStr(head?.next_vip, TEXT.vipAtTop);
    else ui.SetStr(head?.next_vip, TEXT.rechargeUntilNextVip, EMoney2Real(needed - exp).toFixed(2), vip + 1);
}
