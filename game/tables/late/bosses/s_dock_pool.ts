/*
 * Files the drops of the dock's pools and, while rows are parsed, sets one sample drop per quality
 * aside for `GiftArray`.
 */
import { Ins } from '#core';
import { DOCKUNSHIFTQUA, KeyTable, RowOf, valuesOf, type Dic, type Row } from '#game';

/** A drop of a pool. */
export class s_dock_pool_item extends RowOf({ id: 0, pool_id: 0, qua: 0, gift_id: 0, rate: 0 }) {}

export class s_dock_pool extends KeyTable(s_dock_pool_item) {
    static get Ins(): s_dock_pool {
        return Ins(s_dock_pool);
    }

    private readonly giftObj: Dic<s_dock_pool_item> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { qua } = this.look(row);
        // The first row parsed for a quality stays, whichever pool it belongs to; rows of quality
        // DOCKUNSHIFTQUA are left out.
        if (qua !== DOCKUNSHIFTQUA) this.giftObj[qua] ??= this.fresh(row);
    }

    /** One drop of each quality. */
    get GiftArray(): s_dock_pool_item[] {
        return valuesOf(this.giftObj);
    }
}
