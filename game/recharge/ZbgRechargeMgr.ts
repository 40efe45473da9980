import { Ins, type InBuffer } from '#core';

/** Awards for the number of recharges. @stub recharge */
export class ZbgRechargeMgr {
    static get Ins(): ZbgRechargeMgr {
        return Ins(ZbgRechargeMgr);
    }

    setRechargeInfo(_r: InBuffer): void {}
}
