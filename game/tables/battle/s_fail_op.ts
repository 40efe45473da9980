/*
 * Groups raw button rows by typeId, so that a caller gets a whole group with one lookup.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** A button that a lost battle offers. */
export class s_fail_op_item extends RowOf({ id: 0, typeId: 0, opId: 0, icon: '', iconText: '', groupType: 0, openLev: 0, openDay: 0 }) {}

export class s_fail_op extends KeyTable(s_fail_op_item) {
    static get Ins(): s_fail_op {
        return Ins(s_fail_op);
    }

    private readonly dicDataBrief = this.rowsBy('typeId');

    QueryByType(typeId: number): Row[] | undefined {
        // Type 0 gets undefined, even if rows carry it.
        return typeId ? this.dicDataBrief[typeId] : undefined;
    }
}
