// Fights of activities that are counted by the day: how more are bought.
import { ITEM, s_sacrifice_price } from '#game';
import { fightsPerPurchase, getBossFightCostType, getBossSacType, getBossVipType } from '#late';
import type { Connection } from '../Connection';
import { held, pay } from '../items';
import { vipRight } from '../role';
import { roleState } from '../state';

/** Fights that were paid and may not be fought yet, by activity type. */
const paidFights = roleState('paidFights', () => ({}) as Record<number, number>);

/**
 * Pays for more fights of an activity type, with its ticket or premium money. False when that can't be.
 * @param bought purchases of today, which the VIP level limits @param price for a type without a price list
 */
export function payForFights(c: Connection, type: number, bought: number, price?: number): boolean {
    const ticket = getBossFightCostType(type),
        cost = price ?? s_sacrifice_price.Ins.QueryPrice(getBossSacType(type), bought);
    if (bought >= vipRight(c, getBossVipType(type))) return false;
    if (!pay(c, [ticket && held(c, ticket) ? [ticket, 1] : [ITEM.premiumMoney, cost]])) return false;
    notePaidFights(c, type, fightsPerPurchase(type));
    return true;
}

/** Notes that so many fights were paid, which outlast the day. */
export function notePaidFights(c: Connection, type: number, count = 1): void {
    paidFights(c)[type] = (paidFights(c)[type] ?? 0) + count;
}

/** The paid ones among the fights that a day has left, which the next day adds to its own. Free ones are fought first. */
export function paidFightsLeft(c: Connection, type: number, left = 0): number {
    return (paidFights(c)[type] = Math.min(left, paidFights(c)[type] ?? 0));
}
