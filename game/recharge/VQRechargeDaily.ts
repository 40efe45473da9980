import { Ins } from '#core';

/** The daily recharge. */
export class VQRechargeDaily {
    static get Ins(): VQRechargeDaily {
        return Ins(VQRechargeDaily);
    }

    GetRDInfo(): { bIsStart: boolean } | null {
        return null;
    }
}
