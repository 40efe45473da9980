import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_look_show_item extends RowOf({
    look: '',
    /** By the skill's category, less one; 0 keeps the skill's show. */
    shows: [] as number[],
}) {}

/** Looks that fight in a way of their own: an archer shoots where others leap. */
export class s_look_show extends KeyTable(s_look_show_item) {
    static get Ins(): s_look_show {
        return Ins(s_look_show);
    }
}
