import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_buff_info_item extends RowOf({
    type: 0,
    name: '',
    /** Row of `BuffEffectMgr`. */
    effect: 0,
}) {}

/** Buffs by their type. */
export class s_buff_info extends KeyTable(s_buff_info_item) {
    static get Ins(): s_buff_info {
        return Ins(s_buff_info);
    }
}
