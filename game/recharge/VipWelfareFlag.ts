import { Ins } from '#core';
import { ATTR, BitTest, Config, ENABLE_VIP_WELFARE, FLAG, FlagBase, ownAttr, s_vip_2, type FlagTriggers } from '#game';

/** A daily gift of a paid VIP level waits. */
export class VipWelfareFlag extends FlagBase {
    static get Ins(): VipWelfareFlag {
        return Ins(VipWelfareFlag);
    }

    override flagID = FLAG.vipWelfare;
    /** The weekly shop was looked at. */
    Click = true;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.vipLevel, ATTR.vipGiftsTaken] };
    }

    override UpdateOp(): void {
        const level = ownAttr(ATTR.vipLevel),
            waits = s_vip_2.Ins.GetVipDayArr().some(({ vip, val }) => val && vip <= level && !BitTest(ownAttr(ATTR.vipGiftsTaken), vip));
        this.Set(!!ENABLE_VIP_WELFARE && !Config.NOT_SHOW_PAY && waits);
    }
}
