import { Ins } from '#core';

/** Whether the cards are offered on the main screen. */
export class RechargeCardShowMgr {
    static get Ins(): RechargeCardShowMgr {
        return Ins(RechargeCardShowMgr);
    }

    /** @stub recharge */
    isShow(): boolean {
        return false;
    }
}
