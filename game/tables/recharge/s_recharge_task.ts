import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A sum to recharge before a time runs out. */
export class s_recharge_task_item extends RowOf({
    id: 0,
    type: 0,
    order: 0,
    rmb_req: 0,
    gift_id: 0,
    /** Seconds. */
    time_limit: 0,
    charge_id: 0,
    /** Percent. */
    scale_res: 0,
}) {
    get scale(): number {
        return this.scale_res / 100;
    }
}

/** By the task's order, which is what the server names. */
export class s_recharge_task extends KeyTable(s_recharge_task_item) {
    static get Ins(): s_recharge_task {
        return Ins(s_recharge_task);
    }
    override keyIndex = s_recharge_task_item.prototype.places.order;
}
