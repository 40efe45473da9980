import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** Map and gift of the co-op equipment activity for an average level. */
export class s_coop_equip_item extends RowOf({ id: 0, avg_lev: 0, map_id: 0, gift_id: 0 }) {}

export class s_coop_equip extends KeyTable(s_coop_equip_item) {
    static get Ins(): s_coop_equip {
        return Ins(s_coop_equip);
    }

    private readonly mCoopEquipDicInfo = this.rowBy('avg_lev');

    QueryByLev(avgLev: number): s_coop_equip_item | undefined {
        return this.view(this.mCoopEquipDicInfo[avgLev]);
    }
}
