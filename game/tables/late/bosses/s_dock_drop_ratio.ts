import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** The pool that a crew draws from, by its battle power. */
export class s_dock_drop_ratio_item extends RowOf({ id: 0, battle_power: 0, pool_id: 0, qua_min: 0, qua_max: 0 }) {}

/** Rows stand by rising battle power. */
export class s_dock_drop_ratio extends KeyTable(s_dock_drop_ratio_item) {
    static get Ins(): s_dock_drop_ratio {
        return Ins(s_dock_drop_ratio);
    }

    private readonly arr = this.allRows();

    QueryEx(battlePower: number): s_dock_drop_ratio_item | undefined {
        return this.view(this.arr.findLast(row => this.look(row).battle_power <= battlePower));
    }
}
