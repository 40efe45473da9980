import { Ins } from '#core';

/** The daily recharge. @stub recharge */
export class VQRechargeDaily {
    static get Ins(): VQRechargeDaily {
        return Ins(VQRechargeDaily);
    }

    GetRDInfo(): { bIsStart: boolean; u8LowRankState: number; u8HighRankState: number; u32Package_VeryHighRankToday: number } | null {
        return null;
    }

    AllIsGot(): boolean {
        return false;
    }

    AllIsDone(_group: number): boolean {
        return false;
    }

    IsCanGet(_group: number): boolean {
        return false;
    }

    IsTaken(_tier: number): boolean {
        return false;
    }

    GetGiftId(_tier: number): number {
        return 0;
    }
}
