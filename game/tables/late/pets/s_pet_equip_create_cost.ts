import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Row } from '#game';

/** What making a piece of pet equipment takes, and what it gives back when it is taken apart. */
export class s_pet_equip_create_cost_item extends RowOf({
    equipid: 0,
    pos: 0,
    pre_equip_id: 0,
    itemType1: 0,
    item_num1: 0,
    return_num1: 0,
    itemType2: 0,
    item_num2: 0,
    return_num2: 0,
}) {}

export class s_pet_equip_create_cost extends KeyTable(s_pet_equip_create_cost_item) {
    static get Ins(): s_pet_equip_create_cost {
        return Ins(s_pet_equip_create_cost);
    }

    /** Every material, rising. */
    getCostList(): number[] {
        const types = valuesOf<Row>(this.dicData).flatMap(row => {
            const { itemType1, itemType2 } = this.look(row);
            return [itemType1, itemType2];
        });
        return [...new Set(types)].sort((a, b) => a - b);
    }
}
