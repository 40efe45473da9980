import { Ins } from '#core';

/** The gifts of a channel's own VIP levels. */
export class SdkVipMgr {
    static get Ins(): SdkVipMgr {
        return Ins(SdkVipMgr);
    }

    /** @stub recharge */
    isShow(): boolean {
        return false;
    }
}
