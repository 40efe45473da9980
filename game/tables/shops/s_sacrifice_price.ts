import { Ins } from '#core';
import { RowOf, TableOf, type Dic } from '#game';

/** The price of the n-th purchase of a kind. */
export class s_sacrifice_price_item extends RowOf({ id: 0, ttype: 0, count: 0, emoney_price: 0 }) {}

/** What repeated purchases cost, and so how many there are. */
export class s_sacrifice_price extends TableOf(s_sacrifice_price_item) {
    static get Ins(): s_sacrifice_price {
        return Ins(s_sacrifice_price);
    }

    private readonly easyData = this.rowsBy('ttype');
    private readonly maxCount: Dic<number> = {};

    /** @param done purchases made; beyond the last row it stands for all */
    Query(type: number, done: number): s_sacrifice_price_item | undefined {
        const rows = this.easyData[type];
        return this.view(rows?.[Math.min(done, rows.length - 1)]);
    }

    QueryPrice(type: number, done: number, _flag?: boolean): number {
        return this.Query(type, done)?.emoney_price ?? 0;
    }

    /** How many purchases there are; the row with the highest id decides. */
    getMaxCount(type: number): number | undefined {
        return (this.maxCount[type] ??= this.look(
            this.easyData[type]?.reduce((last, row) => (this.look(row).id >= this.GetItem2(last).id ? row : last)),
        )?.count);
    }

    /** The price of all purchases up to the n-th. */
    GetRebirthCost(type: number, n: number): number {
        return (this.easyData[type] ?? []).reduce((sum, row) => {
            const { count, emoney_price } = this.look(row);
            return count <= n ? sum + emoney_price : sum;
        }, 0);
    }
}
