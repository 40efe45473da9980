// Orders of recharge packages. Nobody pays anything: the platform's sheet settles an order, or, without a platform, the order itself.
import {
    ATTR,
    GAIN,
    ITEM,
    MsgRMBThread,
    MsgVX2,
    ORDER_PAID,
    PurchaseCount,
    s_rmbpackage_lev,
    s_vip_2,
    VIP_RIGHT,
    type s_rmbpackage_lev_item,
} from '#game';
import { Long } from '#core';
import { TEXT } from '#texts';
import type { Connection } from './Connection';
import { did, wholes } from './deeds';
import { atLogin, hook } from './hooks';
import { grant, multiplied } from './items';
import { sendMail } from './mail';
import { refuse } from './refuse';
import { attr, setAttr } from './role';
import { roleState } from './state';

/**
 * A package was paid, and brought its premium money and VIP experience. An offer adds here what its package does.
 * `sum` is what the payment counts toward sums, in hundredths: whole dollars, or two payments would miss $29.99 by a cent.
 */
export const onPurchase = hook<[pkg: s_rmbpackage_lev_item, count: number, sum: number]>();

/** What an offer adds to the premium money of one package, beside the extra of its first purchases. */
export const premiumBonus = hook<[pkg: s_rmbpackage_lev_item, firstExtra: number], number>();

/** How many of its package an offer still sells, nothing for other packages. An order for more is refused. */
export const packageStock = hook<[pkg: number], number | undefined>();

interface Order {
    pkg: number;
    count: number;
    price: number;
}

const payment = roleState('payment', () => ({
    lastOrder: 0,
    open: {} as Record<number, Order>,
    /** The last one that is over. */
    over: undefined as { order: number; state: number; it: Order } | undefined,
    bought: {} as Record<number, number>,
}));

export const timesBought = (c: Connection, pkg: number): number => payment(c).bought[pkg] ?? 0;

const NOT_PAID = 1;
const MAX_COUNT = 100;
/** Open orders that are kept: nobody pays for one after so many others. */
const KEPT_ORDERS = 100;
/** An order's number begins with the id of the role that pays. */
const ORDERS = 10000;
export const buyerOf = (order: number): number => Math.floor(order / ORDERS);

/** How many of the packages that somebody wants are still for sale. */
const leftOf = (c: Connection, pkg: number, wanted: number) =>
    Math.max(0, Math.min(wanted, ...packageStock.run(c, pkg).map(stock => stock ?? wanted)));

/** A new order, or nothing where the request doesn't fit the price list. */
export function placeOrder(c: Connection, pkgId: number, count: number, price: number): number | undefined {
    const pkg = s_rmbpackage_lev.Ins.Query(pkgId);
    if (!pkg || price !== pkg.rmb || !count || count > MAX_COUNT || attr(c, ATTR.level) < pkg.open_lev) return undefined;
    if (leftOf(c, pkgId, count) < count) return void refuse(c, TEXT.goodSoldOut);
    const state = payment(c),
        order = c.role.id * ORDERS + (++state.lastOrder % ORDERS);
    state.open[order] = { pkg: pkgId, count, price };
    for (const old of Object.keys(state.open).slice(0, -KEPT_ORDERS)) delete state.open[Number(old)];
    return order;
}

/** Answers a client that asks how an order stands, even if it was told before. */
export function tellOrder(c: Connection, order: number): void {
    const { open, over } = payment(c);
    if (order in open) tellResult(c, order, NOT_PAID, open[order]);
    else if (over?.order === order) tellResult(c, order, over.state, over.it);
    else c.send(MsgRMBThread, 7);
}

function endOrder(c: Connection, order: number, state: number, it: Order): void {
    payment(c).over = { order, state, it };
    tellResult(c, order, state, it);
}

function tellResult(c: Connection, order: number, state: number, { pkg, count, price }: Order): void {
    const paid = state === ORDER_PAID ? price * count : 0;
    c.send(MsgRMBThread, 2, c.role.id, state, 0, 0, Long.fromNumber(order), pkg, count, paid, String(order));
}

/** The order ends unpaid. */
export function refuseOrder(c: Connection, order: number): void {
    const it = payment(c).open[order];
    if (!it) return;
    delete payment(c).open[order];
    endOrder(c, order, NOT_PAID, it);
}

/**
 * Pays an order, once. The platform may give no money back: who pays for an offer that is over by then gets the premium money of his
 * payment, and nothing for its gift, or many orders that were placed in time would bring more than the offer sells.
 */
export function settleOrder(c: Connection, order: number): boolean {
    const it = payment(c).open[order];
    if (!it) return false;
    const missing = it.count - leftOf(c, it.pkg, it.count),
        text = `「${s_rmbpackage_lev.Ins.Query(it.pkg)!.emoney_desc}」在你付款時已經售完或結束，因此有${missing}份只有元寶，沒有禮物。`;
    delete payment(c).open[order];
    buyPackage(c, it.pkg, it.count);
    if (missing) sendMail(c, c.role.id, '儲值通知', text);
    endOrder(c, order, ORDER_PAID, it);
    return true;
}

/** What a payment brings. */
export function buyPackage(c: Connection, pkgId: number, count = 1): void {
    const pkg = s_rmbpackage_lev.Ins.Query(pkgId),
        { bought } = payment(c);
    if (!pkg) return;
    const before = bought[pkgId] ?? 0,
        firsts = Math.min(count, Math.max(0, pkg.ext_times - before)),
        firstExtra = pkg.first_extra_emoney * firsts,
        bonus = premiumBonus.run(c, pkg, firstExtra).reduce((sum, it) => sum + it, 0),
        sum = 100 * wholes(pkg.rmb * count);
    bought[pkgId] = before + count;
    c.send(MsgVX2, 206, [PurchaseCount.of({ id: pkgId, times: bought[pkgId] })]);

    grant(
        c,
        [
            [ITEM.premiumMoney, (pkg.emoney + pkg.extra_emoney) * count + firstExtra + bonus],
            ...(pkg.itemType ? multiplied([[pkg.itemType, 1]], count) : []),
        ],
        GAIN.toasts,
    );
    setAttr(c, ATTR.isFirstRechargeFlag, 1);
    for (const total of [ATTR.rechargeAmount, ATTR.totalRecharge, ATTR.vipExp]) setAttr(c, total, attr(c, total) + sum);
    raiseVip(c);
    did(c, 'recharged', sum, pkgId);
    onPurchase.run(c, pkg, count, sum);
}

function raiseVip(c: Connection): void {
    const old = attr(c, ATTR.vipLevel),
        most = s_vip_2.Ins.GetMaxVip(VIP_RIGHT.payments);
    let level = old;
    while (level < most && attr(c, ATTR.vipExp) >= s_vip_2.Ins.Query(VIP_RIGHT.payments, level + 1)) level++;
    if (level === old) return;
    setAttr(c, ATTR.vipLevel, level);
    c.send(MsgVX2, 205);
}

atLogin(c =>
    c.send(
        MsgVX2,
        206,
        Object.entries(payment(c).bought).map(([id, times]) => PurchaseCount.of({ id: Number(id), times })),
    ),
);
