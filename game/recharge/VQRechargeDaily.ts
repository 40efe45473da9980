import { Ins } from '#core';

/** The daily recharge. */
export class VQRechargeDaily {
    static get Ins(): VQRechargeDaily {
        return Ins(VQRechargeDaily);
    }

    GetRDInfo(): { bIsStart: boolean } | null {
        return null;
    }

    /** @stub recharge */
    AllIsDone(_group: number): boolean {
        return false;
    }

    /** @stub recharge */
    IsCanGet(_group: number): boolean {
        return false;
    }

    /** @stub recharge */
    IsTaken(_tier: number): boolean {
        return false;
    }

    /** @stub recharge */
    GetGiftId(_tier: number): number {
        return 0;
    }
}
