import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_map_ele_item extends RowOf({ id: 0, eleType1: 0, eleVal1: 0, eleType2: 0, eleVal2: 0 }) {}

/** Elements that count more on a map. */
export class s_map_ele extends KeyTable(s_map_ele_item) {
    static get Ins(): s_map_ele {
        return Ins(s_map_ele);
    }
}
