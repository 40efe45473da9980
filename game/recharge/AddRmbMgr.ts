import { Ins, type Long } from '#core';

/** The way of a purchase from its package to the channel's payment. @stub recharge */
export class AddRmbMgr {
    static get Ins(): AddRmbMgr {
        return Ins(AddRmbMgr);
    }

    OrderRet(_ok: boolean): void {}
    DelayCheckBegin(_order: Long): void {}
}
