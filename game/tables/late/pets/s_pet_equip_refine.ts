/*
 * Gives the item and the amount needed to recast equipment at a position. A position without a row
 * gives 0 for both, which looks the same as a free recast.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_pet_equip_refine_item extends RowOf({ pos: 0, cost_item: 0, cost_num: 0 }) {}

/** What recasting a piece of pet equipment costs. */
export class s_pet_equip_refine extends KeyTable(s_pet_equip_refine_item) {
    static get Ins(): s_pet_equip_refine {
        return Ins(s_pet_equip_refine);
    }

    QueryType(pos: number): number {
        return this.Query(pos)?.cost_item ?? 0;
    }

    QueryNum(pos: number): number {
        return this.Query(pos)?.cost_num ?? 0;
    }
}
