import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf } from '#game';

/** Effects that a skill's tip shows. */
export class s_skill_effect_display_item extends RowOf({
    id: 0,
    type1: 0,
    value1: 0,
    type2: 0,
    value2: 0,
    type3: 0,
    value3: 0,
    type4: 0,
    value4: 0,
    type5: 0,
    value5: 0,
    type6: 0,
    value6: 0,
}) {
    /** @param i counted from 0 */
    getAttr(i: number): { type: number; values: number } | undefined {
        const type = cellsFrom(this, 'type1', 6, 2)[i];
        return type ? { type, values: cellsFrom(this, 'value1', 6, 2)[i] } : undefined;
    }
}

export class s_skill_effect_display extends KeyTable(s_skill_effect_display_item) {
    static get Ins(): s_skill_effect_display {
        return Ins(s_skill_effect_display);
    }
}
