import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

/** A buff of the glory formation for its mix of positions. */
export class s_sj_pk_buff_item extends RowOf({ id: 0, soldier_num: 0, tank_num: 0, treatment_num: 0, skill_id: 0 }) {}

export class s_sj_pk_buff extends KeyTable(s_sj_pk_buff_item) {
    static get Ins(): s_sj_pk_buff {
        return Ins(s_sj_pk_buff);
    }

    /** By the position that is held twice: 1 soldier, 2 tank, 3 treatment. */
    private readonly obj: Dic<Row> = {};
    private readonly arr = this.allRows();

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { soldier_num, tank_num, treatment_num } = this.look(row);
        const state = [soldier_num, tank_num, treatment_num].indexOf(2) + 1;
        if (state) this.obj[state] = row;
    }

    getBuffData(state: number): Row | undefined {
        return this.obj[state];
    }

    queryAll(): Row[] {
        return this.arr;
    }
}
