import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_bone_ext_attr_item extends RowOf({
    id: 0,
    attr_type1: 0,
    attr_val1: 0,
    /** 1 counts among the attributes. */
    type: 0,
}) {
    get obj(): Record<number, number> {
        return { [this.attr_type1]: this.type === 1 ? this.attr_val1 : 0 };
    }
}

/** Extra attributes of bones. */
export class s_bone_ext_attr extends KeyTable(s_bone_ext_attr_item) {
    static get Ins(): s_bone_ext_attr {
        return Ins(s_bone_ext_attr);
    }

    GetObj(id: number): Record<number, number> {
        return this.Query(id)?.obj ?? {};
    }
}
