import { Ins } from '#core';
import { RowOf, TableOf, valuesOf } from '#game';

/** A level of the inspiration that players (kind 1) and guilds (2) buy in the vie battle. */
export class s_vie_battle_inspire_inspire_item extends RowOf({
    id: 0,
    gw_type: 0,
    lv_num: 0,
    cost_type: 0,
    cost_num: 0,
    buff_id: 0,
    percent: 0,
}) {}

export class s_vie_battle_inspire extends TableOf(s_vie_battle_inspire_inspire_item) {
    static get Ins(): s_vie_battle_inspire {
        return Ins(s_vie_battle_inspire);
    }

    /** Kind, level. */
    private readonly kinds = this.rowBy('gw_type', 'lv_num');

    QueryByTypeAndLv(kind: number, level: number): s_vie_battle_inspire_inspire_item | undefined {
        return this.fresh(this.kinds[kind]?.[level]);
    }

    GetMaxNum(kind = 1): number {
        return valuesOf(this.kinds[kind]).length;
    }
}
