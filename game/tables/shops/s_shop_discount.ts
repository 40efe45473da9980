import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf } from '#game';

/** What the price of a good depends on. */
export interface PricedGood {
    goodID: number;
    unCellPrice: number;
    /** Bought by the player. */
    hasByeNum: number;
}

const FULL_PRICE = 10000;

export class s_shop_discount_item extends RowOf({ goodId: 0, part1: 0, count1: 0 }) {
    /** Part of the price at the n-th purchase ever made. */
    buyDiscount(n: number): number {
        const counts = cellsFrom(this, 'count1', Infinity, 2);
        let left = n - 1; // purchases before this one
        if (left < 0) return 1;
        for (const [i, part] of cellsFrom(this, 'part1', Infinity, 2).entries()) {
            // a step without a discount is one purchase at the full price
            const count = part ? (counts[i] ?? 0) : 1;
            if (left < count) return (part || FULL_PRICE) / FULL_PRICE;
            left -= count;
        }
        return 1;
    }
}

/** Prices that change with every purchase of a good: discounts in ten-thousandths, each with the number of purchases it lasts. */
export class s_shop_discount extends KeyTable(s_shop_discount_item) {
    static get Ins(): s_shop_discount {
        return Ins(s_shop_discount);
    }

    /** Price of the n-th next purchase. */
    buyCost(good: PricedGood, n = 1): number {
        return good.unCellPrice * (this.Query(good.goodID)?.buyDiscount(good.hasByeNum + n) ?? 1);
    }

    /** Price of the next n purchases together. */
    TotalCost(good: PricedGood, n = 1): number {
        let sum = 0;
        for (let i = 1; i <= n; i++) sum += this.buyCost(good, i);
        return sum;
    }
}
