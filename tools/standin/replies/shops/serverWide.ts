// The shop whose stock all players of a server share. It is filled at noon and at midnight.
import { HOUR_SECONDS, IMsgShop, MsgShop, SHOP, shopOfGood } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { eachMinute } from '../../game/hooks';
import { playingOn } from '../../game/players';
import { goodsOf, onBought, shopRule, type Good } from '../../game/shops';
import { serverState } from '../../game/state';

const HALF_DAY = 12 * HOUR_SECONDS;
const STOCK_PER_OWN_LIMIT = 10;

const stock = serverState('serverWideShop', () => ({ lastsUntil: 0, sold: {} as Record<number, number> }));
/** The filling that each player was last told of. */
const told = new WeakMap<Connection, number>();

const maximumOf = (good: Good) => good.canbyeNum * STOCK_PER_OWN_LIMIT;

function nextFilling(c: Connection): number {
    const { midnight } = c.store.clock;
    return c.now < midnight - HALF_DAY ? midnight - HALF_DAY : midnight;
}

function soldOf(c: Connection): Record<number, number> {
    if (stock(c).lastsUntil !== nextFilling(c)) Object.assign(stock(c), { lastsUntil: nextFilling(c), sold: {} });
    return stock(c).sold;
}

function sendStock(c: Connection): void {
    const countOf = (good: Good) =>
        IMsgShop.GlobalCount.of({ good: good.goodID, bought: soldOf(c)[good.goodID] ?? 0, maximum: maximumOf(good) });
    told.set(c, nextFilling(c));
    c.send(MsgShop, 26, SHOP.global, 1200, 0);
    c.send(MsgShop, 27, goodsOf(c, SHOP.global).map(countOf));
}

shopRule(SHOP.global, {
    allows: (c, good, count) => (soldOf(c)[good.goodID] ?? 0) + count <= (maximumOf(good) || Infinity),
    endsAt: c => c.store.clock.midnight,
});

on(MsgShop.AskGlobalShop, sendStock);

eachMinute(c => {
    if (told.has(c) && told.get(c) !== nextFilling(c)) sendStock(c);
});

onBought((c, { goodID }, count) => {
    if (shopOfGood(goodID) !== SHOP.global) return;
    const sold = soldOf(c);
    sold[goodID] = (sold[goodID] ?? 0) + count;
    for (const player of playingOn(c)) player.send(MsgShop, 29, goodID, sold[goodID]);
});
