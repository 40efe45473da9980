/*
 * Finds what an offer slot may bring: rows are grouped by level, then the slot's row is picked
 * from its group by `pos`.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** What a slot of the exploration's offers may bring at a level. */
export class s_voyage_refresh_item extends RowOf({
    id: 0,
    lev: 0,
    pos: 0,
    sp_task_id: 0,
    open_day: 0,
    guaranteed_count: 0,
    rate1: 0,
    rate2: 0,
    rate3: 0,
    rate4: 0,
    rate5: 0,
    rate6: 0,
    rate7: 0,
    rate8: 0,
    rate9: 0,
    rate10: 0,
}) {}

export class s_voyage_refresh extends KeyTable(s_voyage_refresh_item) {
    static get Ins(): s_voyage_refresh {
        return Ins(s_voyage_refresh);
    }

    private readonly obj = this.rowsBy('lev');

    queryItemByType(lev: number): Row[] {
        // The empty list for an unknown level lets `queryItemByOrder` search without a check of
        // its own.
        return this.obj[lev] ?? [];
    }

    queryItemByOrder(lev: number, pos: number): s_voyage_refresh_item | undefined {
        return this.view(this.queryItemByType(lev).find(row => this.look(row).pos === pos));
    }
}
