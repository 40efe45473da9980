import { Ins } from '#core';
import { MainCommon, RowOf, TableOf, valuesOf, type Row } from '#game';

/** A pool of the holy beast wheel and the ticket that opens it. */
export class s_holy_beast_lottery_type_item extends RowOf({
    id: 0,
    poolID: 0,
    needItemTypeID: 0,
    needItemCount: 0,
    /** Kind of price of another draw. */
    sacType: 0,
    title: '',
}) {
    get hasEnoughItem(): boolean {
        return MainCommon.CheckItemNumEx(this.needItemTypeID, this.needItemCount);
    }
}

/** By the pool. */
export class s_holy_beast_lottery_type extends TableOf(s_holy_beast_lottery_type_item) {
    static get Ins(): s_holy_beast_lottery_type {
        return Ins(s_holy_beast_lottery_type);
    }

    private readonly obj = this.rowBy('poolID');

    Query(poolID: number): s_holy_beast_lottery_type_item | undefined {
        return this.view(this.obj[poolID]);
    }

    QueryArr(poolID: number): Row | undefined {
        return this.obj[poolID];
    }

    /** The last pool that an item opens, 0 for none. */
    QueryPool(itemType: number): number {
        return this.look(valuesOf(this.obj).findLast(row => this.look(row).needItemTypeID === itemType))?.poolID ?? 0;
    }

    QueryByItem(itemType: number): s_holy_beast_lottery_type_item | undefined {
        return this.Query(this.QueryPool(itemType));
    }

    IsValidItem(itemType: number): boolean {
        return this.QueryPool(itemType) !== 0;
    }
}
