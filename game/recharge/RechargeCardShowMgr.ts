import { Ins } from '#core';
import { Config } from '#game';

/** Whether cards are sold: wherever payment shows. */
export class RechargeCardShowMgr {
    static get Ins(): RechargeCardShowMgr {
        return Ins(RechargeCardShowMgr);
    }

    isShow(): boolean {
        return !Config.NOT_SHOW_PAY;
    }

    canGet(): boolean {
        return this.isShow();
    }
}
