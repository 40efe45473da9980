import { Ins } from '#core';
import { ConcatObj, KeyTable, RowOf } from '#game';
import { s_bone_ext_attr } from '#late';

export class s_bone_random_attr_item extends RowOf({ id: 0, bone_id: 0, extra_attr_type: 0, rate: 0 }) {}

/** Extra attributes that a bone can roll. */
export class s_bone_random_attr extends KeyTable(s_bone_random_attr_item) {
    static get Ins(): s_bone_random_attr {
        return Ins(s_bone_random_attr);
    }

    private readonly bones = this.rowsBy('bone_id');

    /** All extra attributes that a bone can roll, added up. */
    GetObj(boneId: number): Record<number, number> {
        const sum: Record<number, number> = {};
        for (const row of this.bones[boneId] ?? []) ConcatObj(s_bone_ext_attr.Ins.GetObj(this.look(row).extra_attr_type), sum);
        return sum;
    }
}
