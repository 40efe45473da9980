import { Ins } from '#core';
import { ATTR, ownAttr } from '#game';

/** The state in which its award has been taken; 0 is before it. */
export const FIRST_RECHARGE_DONE = 2;

/** The first recharge. @stub recharge */
export class RechargeFirstMgr {
    static get Ins(): RechargeFirstMgr {
        return Ins(RechargeFirstMgr);
    }

    private get state(): number {
        return ownAttr(ATTR.isFirstRechargeFlag);
    }

    isRechargeFirstGot(): boolean {
        return this.state === FIRST_RECHARGE_DONE;
    }

    /** It has been made. */
    isGot(): boolean {
        return this.state !== 0;
    }

    /** @stub recharge */
    GetPassMapData(): number {
        return -1;
    }
}
