import { Ins } from '#core';

/** The coupons of one platform. The game neither shows nor redeems any, so start-up has nothing to prepare. */
export class QQCouponMgr {
    static get Ins(): QQCouponMgr {
        return Ins(QQCouponMgr);
    }

    init(): void {}
}
