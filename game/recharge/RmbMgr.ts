import { Ins, MsgRecord, Observer, u32 } from '#core';
import { EVT_RECHARGE_COUNTS, EVT_RELOGIN } from '#game';

export class PurchaseCount extends MsgRecord({ id: u32, times: u32 }) {}

/** How often the player has bought each recharge package. */
export class RmbMgr {
    static get Ins(): RmbMgr {
        return Ins(RmbMgr);
    }

    private readonly counts = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.counts.clear(), this);
    }

    GetTimes(packageId: number): number {
        return this.counts.get(packageId) ?? 0;
    }

    setTimes(packages: readonly PurchaseCount[]): void {
        for (const { id, times } of packages) this.counts.set(id, times);
        Observer.dispatchEvent(EVT_RECHARGE_COUNTS);
    }
}
