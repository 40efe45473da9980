import { Ins, Observer, times, type InBuffer } from '#core';
import { EVT_RECHARGE_TIMES, EVT_RELOGIN } from '#game';

/** An award for each of some recharges. */
export class ZbgRechargeInfo {
    nType = 0;
    rechargeTimes = 0;
    getTimes = 0;

    constructor(readonly zbgId: number) {}

    get canGet(): boolean {
        return this.rechargeTimes > this.getTimes;
    }
}

/** Awards for the number of recharges. */
export class ZbgRechargeMgr {
    static get Ins(): ZbgRechargeMgr {
        return Ins(ZbgRechargeMgr);
    }

    private readonly records = new Map<number, ZbgRechargeInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearData, this);
    }

    setRechargeInfo(r: InBuffer): void {
        if (!r.popUint8()) this.clearData();
        times(r.popUint8(), r, () => {
            const id = r.popUint8(),
                info = this.records.get(id) ?? new ZbgRechargeInfo(id);
            info.nType = r.popUint8();
            info.rechargeTimes = r.popUint8();
            info.getTimes = r.popUint8();
            this.records.set(id, info);
        });
        Observer.dispatchEvent(EVT_RECHARGE_TIMES);
    }

    getRechargeData(): ZbgRechargeInfo[] {
        return [...this.records.values()].sort((a, b) => a.zbgId - b.zbgId);
    }

    hasCanGet(): boolean {
        return this.getRechargeData().some(it => it.canGet);
    }

    clearData(): void {
        this.records.clear();
    }
}
