import { Ins, type Long } from '#core';

/** The way of a purchase from its package to the channel's payment. @stub recharge */
export class AddRmbMgr {
    static get Ins(): AddRmbMgr {
        return Ins(AddRmbMgr);
    }

    PrePareToBuy(_packageId: number, _count: number, _rmb: number, _premiumMoney: number, _level: number): void {}
    OrderRet(_ok: boolean): void {}
    DelayCheckBegin(_order: Long): void {}
}
