/*
 * Takes an order from request to outcome: it is placed and reported to the client, then refused,
 * settled at once, or left for later, depending on the channel. Commands can make the next order
 * fail or buy a package directly.
 */
import { Long } from '#core';
import { MsgRMBThread } from '#game';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { buyPackage, placeOrder, refuseOrder, settleOrder, tellOrder } from '../../game/payment';

/** Channels without a platform that could take the payment. */
const OWN_CHANNELS = [0, 2];

const refusesNext = new WeakSet<Connection>();

on(MsgRMBThread.CreateQueryOrder, (c, _own, channel, price, pkg, count) => {
    const order = placeOrder(c, pkg, count, price);
    if (order === undefined) return c.send(MsgRMBThread, 7);
    c.send(MsgRMBThread, 6, Long.fromNumber(order), price, pkg, count, String(order));
    // `delete` both tests and clears the mark, so one command refuses one order.
    if (refusesNext.delete(c)) refuseOrder(c, order);
    else if (OWN_CHANNELS.includes(channel)) settleOrder(c, order);
});

on(MsgRMBThread.CreateCheckOrder, (c, _own, order) => tellOrder(c, order.toNumber()));

command('refusepay', c => void refusesNext.add(c));
command('pay <package> [count]', (c, pkg, count = 1) => buyPackage(c, pkg, count));
