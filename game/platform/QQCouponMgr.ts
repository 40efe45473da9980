import { Ins } from '#core';

/** The coupons of one platform. @stub platform */
export class QQCouponMgr {
    static get Ins(): QQCouponMgr {
        return Ins(QQCouponMgr);
    }

    init(): void {}
}
