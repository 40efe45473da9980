import { Ins, type Long } from '#core';
import { UIFlyWndMgr } from '#game';

/** The way of a purchase from its package to the channel's payment. @stub recharge */
export class AddRmbMgr {
    static get Ins(): AddRmbMgr {
        return Ins(AddRmbMgr);
    }

    PrePareToBuy(_packageId: number, _count: number, _rmb: number, _premiumMoney: number, _level: number): void {
        UIFlyWndMgr.Ins.openErrorTipWindow2(77171007);
    }
    OrderRet(_ok: boolean): void {}
    DelayCheckBegin(_order: Long): void {}
}
