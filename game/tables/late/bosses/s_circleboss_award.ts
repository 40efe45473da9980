import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** What the n-th conversion of a relic kind gives and costs. */
export class s_circleboss_award_item extends RowOf({ id: 0, type: 0, amount: 0, item_type: 0, num: 0, cost_type: 0, cost_num: 0 }) {}

export class s_circleboss_award extends TableOf(s_circleboss_award_item) {
    static get Ins(): s_circleboss_award {
        return Ins(s_circleboss_award);
    }

    /** Relic kind, number of the conversion. */
    private readonly kinds = this.rowBy('type', 'amount');

    Query(type: number, amount: number, _keep?: boolean): s_circleboss_award_item | undefined {
        return this.view(this.kinds[type]?.[amount]);
    }

    getMaxAmount(type: number): number {
        return Number(Object.keys(this.kinds[type] ?? {}).at(-1) ?? 0);
    }
}
