import { Ins } from '#core';

/** The recharge activities. @stub recharge */
export class ChargeActMgr {
    static get Ins(): ChargeActMgr {
        return Ins(ChargeActMgr);
    }

    /** -1 none, 1 in progress, 2 claimable, 3 done. */
    GetStatus(_activityType: number): number {
        return -1;
    }

    /** Asks for the content of the recharge activities. */
    CheckAct(): void {}

    /** @stub recharge */
    battleShowIcon(): boolean {
        return false;
    }

    /** @stub recharge */
    showsBanner(): boolean {
        return false;
    }

    /** @stub recharge */
    CanGet(): boolean {
        return false;
    }
}
