import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf } from '#game';

/** A package of a map phase that grows in five levels: for each a cost and the gift that it adds. */
export class s_map_phase_recharge_task_item extends RowOf({
    id: 0,
    mapType: 0,
    mapId: 0,
    upGift0: 0,
    costItem1: 0,
    costNum1: 0,
    upGift1: 0,
    costItem2: 0,
    costNum2: 0,
    upGift2: 0,
    costItem3: 0,
    costNum3: 0,
    upGift3: 0,
    costItem4: 0,
    costNum4: 0,
    upGift4: 0,
    costItem5: 0,
    costNum5: 0,
    upGift5: 0,
}) {
    upGift(lev: number): number {
        return cellsFrom(this, 'upGift0', 6, 3)[lev] ?? 0;
    }

    costItem(lev: number): number {
        return cellsFrom(this, 'costItem1', 5, 3)[lev - 1] ?? 0;
    }

    costNum(lev: number): number {
        return cellsFrom(this, 'costNum1', 5, 3)[lev - 1] ?? 0;
    }
}

/** By the map. */
export class s_map_phase_recharge_task extends KeyTable(s_map_phase_recharge_task_item) {
    static get Ins(): s_map_phase_recharge_task {
        return Ins(s_map_phase_recharge_task);
    }
    override keyIndex = s_map_phase_recharge_task_item.prototype.places.mapId;
}
