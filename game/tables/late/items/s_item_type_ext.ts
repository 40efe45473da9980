import { Ins } from '#core';
import { KeyTable, RowOf, type Dic } from '#game';

export class s_item_type_ext_item extends RowOf({
    id: 0,
    item_type1: 0,
    min1: 0,
    max1: 0,
    item_type2: 0,
    min2: 0,
    max2: 0,
    item_type3: 0,
    min3: 0,
    max3: 0,
}) {}

/** What a surplus item of god mercenaries gives when it is decomposed. */
export class s_item_type_ext extends KeyTable(s_item_type_ext_item) {
    static get Ins(): s_item_type_ext {
        return Ins(s_item_type_ext);
    }

    /** By returned item type, the least and the most that one item gives. */
    getDevoteArr(itemType: number): Dic<{ min: number; max: number }> {
        const back: Dic<{ min: number; max: number }> = {},
            row = this.Query(itemType);
        if (!row) return back;
        for (const [type, min, max] of [
            [row.item_type1, row.min1, row.max1],
            [row.item_type2, row.min2, row.max2],
            [row.item_type3, row.min3, row.max3],
        ]) {
            if (type) back[type] = { min, max };
        }
        return back;
    }
}
