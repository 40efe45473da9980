import { flag, Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { AchieveMgr, EVT_DAILY_RECHARGE, EVT_RELOGIN, GOAL, s_gift } from '#game';

/** The state of a tier. */
export const TIER = { open: 0, claimable: 1, claimed: 2 } as const;

/** Today's tiers: the gift of each, its state and what was recharged toward it, in hundredths. A tier without a gift is not there. */
export class RechargeDailyInfo extends MsgRecord({
    bIsStart: flag,
    u32Package_HighRankToday: u32,
    u32Package_LowRankToday: u32,
    u8HighRankState: u8,
    u8LowRankState: u8,
    u32HighRankAmount: u32,
    u32Package_VeryHighRankToday: u32,
    u8VeryHighRankState: u8,
    u32VeryHighRankAmount: u32,
    u32Package_SuperHighRankToday: u32,
    u8SuperHighRankState: u8,
    u32SuperHighRankAmount: u32,
}) {}

/** The daily recharge: three tiers on its first page, a fourth on its second. */
export class VQRechargeDaily {
    static get Ins(): VQRechargeDaily {
        return Ins(VQRechargeDaily);
    }

    private info: RechargeDailyInfo | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.info = null), this);
    }

    SetRDInfo(info: RechargeDailyInfo): void {
        this.info = info;
        Observer.dispatchEvent(EVT_DAILY_RECHARGE);
    }

    GetRDInfo(): RechargeDailyInfo | null {
        return this.info;
    }

    /** The state of tier 1 to 4. */
    getAwardState(tier: number): number {
        const it = this.info;
        return (it && [0, it.u8LowRankState, it.u8HighRankState, it.u8VeryHighRankState, it.u8SuperHighRankState][tier]) || 0;
    }

    /** Hundredths recharged toward a tier; the first two share theirs. */
    getAmount(tier: number): number {
        const it = this.info;
        return (it && [0, it.u32HighRankAmount, it.u32HighRankAmount, it.u32VeryHighRankAmount, it.u32SuperHighRankAmount][tier]) || 0;
    }

    GetGiftId(tier: number): number {
        const it = this.info;
        if (!it) return 0;
        const gifts = [0, it.u32Package_LowRankToday, it.u32Package_HighRankToday, it.u32Package_VeryHighRankToday];
        return [...gifts, it.u32Package_SuperHighRankToday][tier] || 0;
    }

    IsTaken(tier: number): boolean {
        return this.getAwardState(tier) === TIER.claimed;
    }

    /** No tier is left to reach. */
    AllIsGot(): boolean {
        return [1, 2, 3, 4].every(tier => this.getAwardState(tier) !== TIER.open);
    }

    AllIsDone(page: number): boolean {
        return tiersOf(page).every(tier => this.IsTaken(tier) || !this.GetGiftId(tier));
    }

    IsCanGet(page: number): boolean {
        const waits = (tier: number) => this.getAwardState(tier) === TIER.claimable && s_gift.Ins.QueryImm(this.GetGiftId(tier)).length > 0;
        return tiersOf(page).some(waits) || (page !== 2 && AchieveMgr.Ins.CanGetByAchType(GOAL.dailyRechargeGift));
    }
}

const tiersOf = (page: number) => (page === 1 ? [1, 2, 3] : page === 2 ? [4] : [1, 2, 3, 4]);
