import { Ins } from '#core';
import { AddRmbMgr, BsnsSerInfoMgr, idsBetween, type BsnsSerInfo, type BsnsSerInfoItem } from '#game';

/** The daily gift of the light pets, which one of twenty activity types carries. */
export class LightPetDayGiftMgr {
    static get Ins(): LightPetDayGiftMgr {
        return Ins(LightPetDayGiftMgr);
    }

    readonly actTypeBegin = 11040;
    readonly actTypeEnd = 11059;
    actType: number = this.actTypeBegin;

    get ActInfo(): BsnsSerInfo | null {
        return BsnsSerInfoMgr.Ins.GetInfo(this.actType);
    }

    SetAtype(): void {
        this.actType = this.getCurActs().find(type => BsnsSerInfoMgr.Ins.GetItem(type, 0)) ?? this.actType;
    }

    getCurActs(): number[] {
        return idsBetween(this.actTypeBegin, this.actTypeEnd);
    }

    getRemainNum(): number {
        return this.ActInfo?.vecItem.filter(it => !it.hasGet).length ?? 0;
    }

    getMaxBuyNum(): number {
        return this.ActInfo?.vecItem.length ?? 0;
    }

    addRmb(packageId: number): void {
        AddRmbMgr.Ins.PrepareToBuy2(packageId);
    }

    getReward(step: BsnsSerInfoItem): void {
        BsnsSerInfoMgr.Ins.AskGetAward(step);
    }
}
