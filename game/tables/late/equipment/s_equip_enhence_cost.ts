import { Ins } from '#core';
import { KeyTable, RowOf, VQComAttrMgr, type Dic } from '#game';

export const EQUIP_ENHENCE_COST_ITEM_NUM = 2;

export class s_equip_enhence_cost_item extends RowOf({ id: 0, equip_lev: 0, cost_type1: 0, cost_num1: 0, cost_type2: 0, cost_num2: 0 }) {
    /** How many of each item are missing; each cost is compared with all that is held. */
    get unenough_obj(): Dic<number> {
        const missing: Dic<number> = {};
        for (const [type, num] of [
            [this.cost_type1, this.cost_num1],
            [this.cost_type2, this.cost_num2],
        ]) {
            const short = type && num ? num - VQComAttrMgr.Ins.QueryAmount(type, 0) : 0;
            if (short > 0) missing[type] = (missing[type] ?? 0) + short;
        }
        return missing;
    }
}

/** Enhancement costs by equipment level. */
export class s_equip_enhence_cost extends KeyTable(s_equip_enhence_cost_item) {
    static get Ins(): s_equip_enhence_cost {
        return Ins(s_equip_enhence_cost);
    }
    override keyIndex = s_equip_enhence_cost_item.prototype.places.equip_lev;
}
