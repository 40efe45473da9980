import { Ins } from '#core';
import { MainCommon, RowOf, s_battle_power, SOUL_POS_OPEN_COST_ITEM, TableOf, valuesOf, type AttrObj, type Row } from '#game';

/** A spirit slot: what opening it costs and gives. */
export class s_spirit_unlock_item extends RowOf({ id: 0, lev: 0, pos: 0, cost_num: 0, attr_type: 0, attr_val: 0 }) {
    get bp(): number {
        return s_battle_power.Ins.GetAttrPower(this.attr_type, this.attr_val);
    }

    get bobj(): AttrObj {
        return { [this.attr_type]: this.attr_val };
    }
}

export class s_spirit_unlock extends TableOf(s_spirit_unlock_item) {
    static get Ins(): s_spirit_unlock {
        return Ins(s_spirit_unlock);
    }

    Query(lev: number, pos: number): s_spirit_unlock_item | undefined {
        const row = valuesOf<Row>(this.dicData).find(it => {
            const slot = this.look(it);
            return slot.lev === lev && slot.pos === pos;
        });
        return this.view(row);
    }

    /** @param slotCode 10 × level + slot */
    CheckCost(slotCode: number): boolean {
        const slot = this.Query(Math.floor(slotCode / 10), slotCode % 10);
        return !!slot && MainCommon.CheckItemNumEx(SOUL_POS_OPEN_COST_ITEM, slot.cost_num);
    }
}
