import { Ins } from '#core';
import { BsnsSerInfoMgr, guidePassed, RechargeCardShowMgr, s_rmbpackage_lev } from '#game';

export const FOUR_TIMES_ACTIVITIES = [241, 242, 243, 244, 245];

/** The offer that gives so many times the premium money for one recharge. One of five activities carries it. */
export class FourTimesRechargeMgr {
    static get Ins(): FourTimesRechargeMgr {
        return Ins(FourTimesRechargeMgr);
    }

    GetCurFourTimesActType(): number {
        const running = FOUR_TIMES_ACTIVITIES.filter(type => BsnsSerInfoMgr.Ins.IsValid(type));
        return running.find(type => BsnsSerInfoMgr.Ins.IsCanGet(type)) ?? running.at(-1) ?? FOUR_TIMES_ACTIVITIES[0];
    }

    GetLeftTime(): number {
        return BsnsSerInfoMgr.Ins.GetLeftTime(this.GetCurFourTimesActType());
    }

    IsValid(): boolean {
        return RechargeCardShowMgr.Ins.isShow() && this.GetLeftTime() > 0 && BsnsSerInfoMgr.Ins.IsValid(this.GetCurFourTimesActType());
    }

    isShow(): boolean {
        return guidePassed() && this.IsValid();
    }

    CanGet(): boolean {
        return this.IsValid() && BsnsSerInfoMgr.Ins.IsCanGet(this.GetCurFourTimesActType());
    }

    isShowFlag(): boolean {
        return this.CanGet();
    }

    CanGetFourTimes(packageId: number): boolean {
        return this.CanGet() && !!s_rmbpackage_lev.Ins.Query(packageId)?.can_4times;
    }
}

/** Asks for these activities, where their content is out of date. */
export function InitFourTimesData(): void {
    for (const type of FOUR_TIMES_ACTIVITIES) BsnsSerInfoMgr.Ins.CheckInit(type);
}
