import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_skill_lock_cost_item extends RowOf({
    /** Locks with this one. */
    lock_num: 0,
    cost_item: 0,
    cost_num: 0,
}) {}

/** Price of each further lock on a pet's skills. */
export class s_skill_lock_cost extends KeyTable(s_skill_lock_cost_item) {
    static get Ins(): s_skill_lock_cost {
        return Ins(s_skill_lock_cost);
    }

    /** Price of so many locks more than are held. */
    CalCost(held: number, added: number): number {
        let cost = 0;
        for (let n = held + 1; n <= held + added; n++) cost += this.Query(n)?.cost_num ?? 0;
        return cost;
    }
}
