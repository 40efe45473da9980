import { Ins } from '#core';

/** Red dot of the VIP levels' welfare. @stub recharge */
export class VipWelfareFlag {
    static get Ins(): VipWelfareFlag {
        return Ins(VipWelfareFlag);
    }

    /** The weekly shop was looked at. */
    Click = true;
}
