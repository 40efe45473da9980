import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

export class s_activity_op_item extends RowOf({
    id: 0,
    /** The activity as a negative id, 0 for none. */
    typeId: 0,
    /** Where the button leads. */
    opId: 0,
    icon: '',
    iconText: '',
    /** The list that shows it, 1 to 3. */
    groupType: 0,
    openLev: 0,
}) {}

/** Buttons that help the player to get further in an activity. */
export class s_activity_op extends TableOf(s_activity_op_item) {
    static get Ins(): s_activity_op {
        return Ins(s_activity_op);
    }

    private readonly types = this.rowsBy('typeId');

    Query(id: number): s_activity_op_item | undefined {
        return this.at(id);
    }

    QueryByType(typeId: number): Row[] | undefined {
        return typeId ? this.types[typeId] : undefined;
    }
}
