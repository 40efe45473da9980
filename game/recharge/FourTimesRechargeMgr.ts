import { Ins } from '#core';

/** The offer that pays a recharge four times. */
export class FourTimesRechargeMgr {
    static get Ins(): FourTimesRechargeMgr {
        return Ins(FourTimesRechargeMgr);
    }

    /** @stub recharge */
    isShowFlag(): boolean {
        return false;
    }
}
