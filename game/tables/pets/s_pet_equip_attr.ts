import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

/** The top value of an attribute on pet equipment of a quality. */
export class s_pet_equip_attr_item extends RowOf({ id: 0, qua: 0, attr_pool: 0, attr_type: 0, attr_value: 0, rate: 0 }) {}

export class ATTR_ITEM {
    type = 0;
    values = 0;
}

export class s_pet_equip_attr extends TableOf(s_pet_equip_attr_item) {
    static get Ins(): s_pet_equip_attr {
        return Ins(s_pet_equip_attr);
    }

    /** Quality, attribute. */
    private readonly attrDic: Dic<Dic<number>> = {};
    private readonly MaxAttrDic: Dic<number> = {};

    override parseItem(row: Row): void {
        const { qua, attr_type, attr_value } = this.look(row);
        (this.attrDic[qua] ??= {})[attr_type] = attr_value;
        this.MaxAttrDic[attr_type] = Math.max(attr_value, this.MaxAttrDic[attr_type] ?? attr_value);
    }

    getAttrValue(qua: number, attrType: number): number | undefined {
        return this.attrDic[qua]?.[attrType];
    }

    /** Every attribute with its highest value. */
    getAttrList(): ATTR_ITEM[] {
        return Object.entries(this.MaxAttrDic).map(([type, values]) => Object.assign(new ATTR_ITEM(), { type: Number(type), values }));
    }
}
