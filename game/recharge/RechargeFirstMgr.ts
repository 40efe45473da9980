import { Ins } from '#core';

/** The first recharge. @stub recharge */
export class RechargeFirstMgr {
    static get Ins(): RechargeFirstMgr {
        return Ins(RechargeFirstMgr);
    }

    isRechargeFirstGot(): boolean {
        return false;
    }

    isGot(): boolean {
        return false;
    }

    /** @stub recharge */
    GetPassMapData(): number {
        return -1;
    }
}
