import { Ins, Observer } from '#core';
import {
    EVT_RECRUIT_COUNTERS,
    EVT_RELOGIN,
    Flag,
    FLAG,
    GOD_KING_ALTAR_CFG,
    GodMerMgr,
    LOTTERY_GOD_KING,
    MainCommon,
    s_level_lottery,
    s_sys_open_limit,
    type s_level_lottery_item,
} from '#game';

/** One call at the god king altar is so many draws. */
export const GOD_KING_CALL_DRAWS = 10;
/** The system whose VIP level may claim the altar's award. */
export const GOD_KING_AWARD_SYSTEM = 83;

/** The keys of the altar's red dot. */
export const KING_ALTAR_DOT = { call: 1, award: 2 } as const;

/** The god king altar: a lottery that is paid in spar and limited by the day. */
export class GodKingAltarMgr {
    static get Ins(): GodKingAltarMgr {
        return Ins(GodKingAltarMgr);
    }

    private readonly info = { u8DailyTimes: 0 };

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.info.u8DailyTimes = 0), this);
    }

    get order(): s_level_lottery_item {
        return s_level_lottery.Ins.Query(LOTTERY_GOD_KING, 1)!;
    }

    get score(): number {
        return GodMerMgr.Ins.GetLotteryItem(LOTTERY_GOD_KING, 1)?.score ?? 0;
    }

    get callsLeft(): number {
        return Math.max(0, GOD_KING_ALTAR_CFG.day_call_limit - this.info.u8DailyTimes);
    }

    /** The VIP level that may claim the award for the score. */
    get awardVipLevel(): number {
        return s_sys_open_limit.Ins.getSVipLev(GOD_KING_AWARD_SYSTEM);
    }

    get canClaimAward(): boolean {
        return this.score >= GOD_KING_ALTAR_CFG.max_extra_lottery_num && MainCommon.CheckVipLev(this.awardVipLevel);
    }

    /** `u8DailyTimes` counts today's calls. */
    GeGodKingAltarInfo(): Readonly<{ u8DailyTimes: number }> {
        return this.info;
    }

    setDailyTimes(calls: number): void {
        this.info.u8DailyTimes = calls;
        Observer.dispatchEvent(EVT_RECRUIT_COUNTERS);
        Flag.NotifyUpdate(FLAG.godKingAltar);
    }
}
