import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_sj_call_item extends RowOf({
    lev: 0,
    /** Altar score that a call takes. */
    score: 0,
}) {}

/** Levels of the altar that calls god mercenaries. */
export class s_sj_call extends KeyTable(s_sj_call_item) {
    static get Ins(): s_sj_call {
        return Ins(s_sj_call);
    }
}
