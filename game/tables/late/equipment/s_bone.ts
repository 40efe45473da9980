import { Ins } from '#core';
import { attrPairs, KeyTable, RowOf, s_battle_power } from '#game';
import { s_bone_ext_attr } from '#late';

export class s_bone_item extends RowOf({
    id: 0,
    pos: 0,
    attr_type1: 0,
    attr_val1: 0,
    attr_type2: 0,
    attr_val2: 0,
    ext_attr1: 0,
    ext_attr2: 0,
    qua: 0,
    split_gift_id: 0,
}) {
    // columns of the first and last attribute, and of the first and last extra attribute
    get attr_bg(): number {
        return this.places.attr_type1;
    }
    get attr_ed(): number {
        return this.places.attr_type2;
    }
    get attr_ex_bg(): number {
        return this.places.ext_attr1;
    }
    get attr_ex_ed(): number {
        return this.places.ext_attr2;
    }

    get attrObj(): Record<number, number> {
        return Object.fromEntries(attrPairs(this, 'attr_type1', 2));
    }

    /** Extra attributes, those of one type added up. */
    get extObj(): Record<number, BoneExtAttr> {
        const attrs: Record<number, BoneExtAttr> = {};
        for (const { attr_type1, attr_val1, type } of this.extAttrs)
            (attrs[attr_type1] ??= { attr_type: attr_type1, attr_value: 0, type }).attr_value += attr_val1;
        return attrs;
    }

    /** Battle power. */
    get bp(): number {
        let sum = 0;
        for (const [type, value] of Object.entries(this.attrObj)) sum += s_battle_power.Ins.GetAttrPower(Number(type), value);
        for (const it of this.extAttrs) sum += s_battle_power.Ins.GetAttrPower(it.attr_type1, it.attr_val1);
        return sum;
    }

    private get extAttrs() {
        return [this.ext_attr1, this.ext_attr2].flatMap(id => (id && s_bone_ext_attr.Ins.Query(id)) || []);
    }
}

export interface BoneExtAttr {
    attr_type: number;
    attr_value: number;
    type: number;
}

/** Bones: equipment in numbered positions. */
export class s_bone extends KeyTable(s_bone_item) {
    static get Ins(): s_bone {
        return Ins(s_bone);
    }

    private readonly positions = this.rowsBy('pos');

    GetBp(id: number): number {
        return this.Query(id)?.bp ?? 0;
    }

    GetObj(id: number): Record<number, number> {
        return this.Query(id)?.attrObj ?? {};
    }

    GetExtObj(id: number): Record<number, BoneExtAttr> {
        return this.Query(id)?.extObj ?? {};
    }

    GetArrByPos(pos: number): number[] {
        return this.positions[pos]?.map(row => this.look(row).id) ?? [];
    }

    QueryQua(id: number): number {
        return this.Query(id)?.qua ?? 1;
    }

    QueryPos(id: number): number {
        return this.Query(id)?.pos ?? 0;
    }

    QueryGift(id: number): number {
        return this.Query(id)?.split_gift_id ?? 0;
    }
}
