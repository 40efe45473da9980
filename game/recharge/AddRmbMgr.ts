import { getTimer, Timer } from '#engine';
import { gLoaderCfg, Ins, Observer, type Long } from '#core';
import {
    ATTR,
    Config,
    EVT_RELOGIN,
    MsgRMBThread,
    OK_ONLY,
    ORDER_PAID,
    ownAttr,
    s_rmbpackage_lev,
    UIFlyWndMgr,
    VQConstVal,
    WndConfirm,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** The publisher's code for a group of servers whose recharge is being repaired. */
const GROUP_IN_REPAIR = 3804;
const ORDER_INTERVAL_MS = 500;
const MINI_GAME_INTERVAL_MS = 10000;
const CHECK_AFTER_MS = 5000;
/** How long the server may take to credit a payment. */
const CREDIT_MS = 30_000;

/** Whether money can be paid now; says why not. */
export function ChkOpnCZ(): boolean {
    const isInRepair = Config.GetGsCode() === GROUP_IN_REPAIR;
    if (!isInRepair && Config.OPEN_CZ && !Config.NOT_SHOW_PAY) return true;
    WndConfirm.Ins.openFor(isInRepair ? VQConstVal.NOT_OPN_CZ_TIPS : ui.text(TEXT.rechargeUnavailable), OK_ONLY);
    return false;
}

/**
 * The way of a purchase: an order from the game server, the payment at the channel, and the server's word that it was paid. What was
 * bought arrives by itself.
 */
export class AddRmbMgr {
    static get Ins(): AddRmbMgr {
        return Ins(AddRmbMgr);
    }

    /** When the last order was sent, by the engine's clock. */
    private logTime = 0;
    /** The package that was ordered last. */
    private wanted = 0;
    /** The packages whose payment has opened since they were last ordered, or whose buyer wants something else by now. */
    private readonly done = new Set<number>();
    /** Until this time the platform's payment window may still be loading: another order would bring a second one. */
    private payLockEnd = 0;
    /** Until this time the server may still credit what the platform has taken: the player might pay for it again. */
    private creditEnd = 0;
    /** The order to ask about when the timer ends; a later one takes its place. */
    private u64ProductOrder: Long | null = null;
    private readonly timer = new Timer(CHECK_AFTER_MS);
    /** The last known state of each order, by its number in hexadecimal. */
    private readonly states = new Map<string, number>();

    constructor() {
        this.timer.addEventListener(Timer.TICK, this.DelayCheckEnd, this);
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    /** Another player may come, or another server, whose orders have the same numbers. */
    private clear(): void {
        this.payLockEnd = this.creditEnd = this.wanted = 0;
        this.u64ProductOrder = null;
        this.done.clear();
        this.states.clear();
    }

    /** Buys one package of a kind. */
    PrepareToBuy2(packageId: number): boolean {
        const row = s_rmbpackage_lev.Ins.Query(packageId);
        return !!row && this.PrePareToBuy(row.id, 1, row.rmb, row.emoney + row.extra_emoney, ownAttr(ATTR.level));
    }

    /**
     * Orders a package. True when the order was sent.
     * @param price in hundredths
     */
    PrePareToBuy(packageId: number, count: number, price: number, _premiumMoney?: number, _level?: number): boolean {
        if (!ChkOpnCZ() || !packageId || !count || !price) return false;
        const now = getTimer(),
            nextTime = this.logTime + (gLoaderCfg.iswxgame ? MINI_GAME_INTERVAL_MS : ORDER_INTERVAL_MS);
        if (now < Math.max(nextTime, this.payLockEnd, this.creditEnd)) {
            WndConfirm.Ins.openFor(ui.text(now < this.creditEnd ? TEXT.paymentBeingConfirmed : TEXT.paymentTooFrequent), OK_ONLY);
            return false;
        }
        if (!MsgRMBThread.CreateQueryOrder(packageId, count, price, Config.CUR_SDK_TYPE).send()) return false;
        this.logTime = now;
        this.done.add(this.wanted).delete(packageId);
        this.wanted = packageId;
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.orderBeingCreated);
        return true;
    }

    /** The platform's window is closed, or can't open. */
    endPayLock(): void {
        this.payLockEnd = 0;
    }

    /** The platform has taken the payment, and the server may not know yet. */
    awaitCredit(): void {
        const order = this.u64ProductOrder;
        this.endPayLock();
        if (order && this.states.get(order.toHex()) !== ORDER_PAID) this.creditEnd = getTimer() + CREDIT_MS;
    }

    /**
     * Whether an order that the server tells opens its payment. After a lost connection it may come once more, and two may come if the
     * player has asked again, or for something else, for want of an answer: only his last wish opens one.
     */
    takeOrder(order: Long, packageId: number): boolean {
        const isPaid = !!order.toNumber() && this.states.get(order.toHex()) === ORDER_PAID;
        if (isPaid || this.done.has(packageId)) return false;
        this.done.add(packageId);
        return true;
    }

    /** The player has gone on to another purchase since. */
    isOvertaken(order: Long): boolean {
        return !!order.toNumber() && !!this.u64ProductOrder?.notEqual(order);
    }

    /** False for an order whose state was told before, since the server repeats it when it is asked. */
    isNews(order: Long, state: number): boolean {
        const id = order.toHex(),
            isNew = !order.toNumber() || this.states.get(id) !== state;
        this.states.set(id, state);
        return isNew;
    }

    OrderRet(isPaid: boolean): void {
        if (!isPaid) return;
        this.creditEnd = 0;
        WndConfirm.Ins.openFor(ui.text(TEXT.paymentDelivered), OK_ONLY);
    }

    /** Asks about the order in a while, in case that the server's word is lost. */
    DelayCheckBegin(order: Long): void {
        this.u64ProductOrder = order;
        // On some servers each order has the number 0.
        this.states.delete(order.toHex());
        this.payLockEnd = getTimer() + CHECK_AFTER_MS;
        this.timer.start();
    }

    private DelayCheckEnd(): void {
        this.timer.stop();
        if (this.u64ProductOrder) MsgRMBThread.CreateCheckOrder(this.u64ProductOrder).send();
    }
}
