import { Message, i32, i64, long, payments, push, reply, requests, str, text, u32, u8, type Long } from '#core';
import {
    AddRmbMgr,
    ATTR,
    Config,
    MSG_TYPE,
    ORDER_PAID,
    ownAttr,
    PLATFORM_ACTION,
    ReconnetMgr,
    s_rmbpackage_lev,
    SDKProxy,
    ui,
    VqConnectServer,
    VQDCMgr,
    vqToRaviLocEvent,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.RMBThread),
    pay = payments(MSG_TYPE.RMBThread);

/** Orders of recharge packages: ordered here, paid at the channel, checked here. Every request begins with the player's own id. */
export class MsgRMBThread extends Message {
    static CreateCheckOrder = ask<[own: number, order: Long]>(1, i64, long).from((order: Long) => [ownAttr(ATTR.id), order]);
    /** @param price in hundredths */
    static CreateQueryOrder = pay<[own: number, channel: number, price: number, pkg: number, count: number]>(
        5,
        i64,
        i32,
        u32,
        u32,
        u32,
    ).from((pkg: number, count: number, price: number, channel: number) => [ownAttr(ATTR.id), channel, price, pkg, count]);

    /** The state of an order; prices in hundredths. */
    static reply2 = push([i64, u8, u32, u32, long, u32, u32, u32, str(21)], (_own, state, _a, _b, order, pkg, count, paid, tradeNo) => {
        if (!AddRmbMgr.Ins.isNews(order, state)) return;
        const row = s_rmbpackage_lev.Ins.Query(pkg);
        if (Config.OPEN_DC && row) {
            vqToRaviLocEvent('role.recharge', true, {
                currency: 'CNY',
                money: (paid / 100).toFixed(2),
                tradeNo,
                channelTradeNo: '',
                moneytype: row.emoney_desc,
            });
        }
        AddRmbMgr.Ins.OrderRet(state === ORDER_PAID);
        if (state !== ORDER_PAID) return;
        // A window that belongs to a later purchase stays open.
        if (!AddRmbMgr.Ins.isOvertaken(order)) {
            AddRmbMgr.Ins.endPayLock();
            SDKProxy.Ins.TakeAction(PLATFORM_ACTION.closePay);
        }
        if (paid && tradeNo) VQDCMgr.Ins.OnPayDone(orderText(tradeNo), paid, pkg, count);
    });

    /** The order is there: the channel takes the payment. */
    static reply6 = reply([long, u32, u32, u32, text(u8)], (order, price, pkg, count, orderNo) => {
        const row = s_rmbpackage_lev.Ins.Query(pkg);
        if (!row) {
            ui.refuse(TEXT.rechargeGoodUnknown);
            AddRmbMgr.Ins.OrderRet(false);
            return;
        }
        if (!AddRmbMgr.Ins.takeOrder(order, pkg)) return;
        AddRmbMgr.Ins.DelayCheckBegin(order);
        SDKProxy.Ins.Pay(orderText(orderNo), pkg, count, price, row.emoney_desc);
    });

    /** The server refuses an order: this comes in place of reply 6. */
    static reply7 = push([], () => {
        AddRmbMgr.Ins.OrderRet(false);
        ReconnetMgr.Ins.hearAnswer(MSG_TYPE.RMBThread, 6);
    });
}

function orderText(orderNo: string): string {
    return `${VqConnectServer.Ins.GetSvrID()}-${orderNo}`;
}
