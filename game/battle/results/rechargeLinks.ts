// The offers that a lost battle points to.
import {
    BsnsSerInfoMgr,
    CfgOpFunc,
    ChargeActMgr,
    FIRST_CHARGE_ACTIVITIES,
    JUMP,
    RechargeFirstMgr,
    s_gift,
    STEPS,
    ui,
    VQRechargeDaily,
    WND,
} from '#game';

export const DAILY_RECHARGE_ICON = 'wd018_25_png';
const TIERS_ACTIVITY = 6;
const CLAIMED = 2;

/** Today's recharge runs, and one of its two tiers is not claimed. */
export function hasDailyTier(): boolean {
    const daily = VQRechargeDaily.Ins.GetRDInfo();
    return !!daily?.bIsStart && !(daily.u8HighRankState === CLAIMED && daily.u8LowRankState === CLAIMED);
}

/** Leads to the first recharge or to today's. False when both are done. */
export function openNextRecharge(): boolean {
    if (!RechargeFirstMgr.Ins.isGot()) CfgOpFunc(JUMP.recharge);
    else if (hasDailyTier()) {
        const hasTopGift = s_gift.Ins.QueryImm(VQRechargeDaily.Ins.GetRDInfo()!.u32Package_VeryHighRankToday).length > 0;
        ui.openFor(WND.dailyFirstRecharge, hasTopGift ? 3 : 1);
    } else return false;
    return true;
}

/** The tiers of a new server's recharge run, and one is not claimed. */
export function hasOpeningTier(): boolean {
    return BsnsSerInfoMgr.Ins.GetLeftTime(TIERS_ACTIVITY) > 0 && !BsnsSerInfoMgr.Ins.isAllGot(TIERS_ACTIVITY);
}

/** The one recharge offer to show; on the server's first day the tiers come before the daily recharge. */
export function chargeOffer(): { icon: string; jump: number } | undefined {
    if (ChargeActMgr.Ins.GetStatus(FIRST_CHARGE_ACTIVITIES[1]) === STEPS.toReach)
        return { icon: 'wld_wd00427_png', jump: JUMP.firstRecharge };
    const acts = BsnsSerInfoMgr.Ins,
        recharge = VQRechargeDaily.Ins;
    const daily =
            recharge.GetRDInfo()?.bIsStart && !recharge.AllIsGot() ? { icon: DAILY_RECHARGE_ICON, jump: JUMP.dailyRecharge } : undefined,
        tiers = hasOpeningTier() ? { icon: 'wld_wd00471_png', jump: JUMP.rechargeTiers } : undefined;
    return acts.OpenDay >= 2 ? (daily ?? tiers) : (tiers ?? daily);
}
