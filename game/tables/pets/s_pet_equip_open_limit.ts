import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_pet_equip_open_limit_item extends RowOf({ pos: 0, open_rank: 0 }) {}

/** Pet ranks that open the positions of pet equipment. */
export class s_pet_equip_open_limit extends KeyTable(s_pet_equip_open_limit_item) {
    static get Ins(): s_pet_equip_open_limit {
        return Ins(s_pet_equip_open_limit);
    }

    getOpenLev(pos: number): number | undefined {
        return this.Query(pos)?.open_rank;
    }
}
