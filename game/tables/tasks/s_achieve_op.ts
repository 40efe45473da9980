import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_achieve_op_item extends RowOf({
    achieveId: 0,
    /** Where the "go" button leads, 0 for nowhere. */
    goId: 0,
    /** Progress shows as done or not done. */
    isBrief: 0,
    guideX: 0,
    guideY: 0,
}) {}

/** How achievements of a type are shown, and where they send the player. */
export class s_achieve_op extends TableOf(s_achieve_op_item) {
    static get Ins(): s_achieve_op {
        return Ins(s_achieve_op);
    }

    Query(type: number): number {
        return this.at(type, false)?.goId ?? 0;
    }

    IsBrief(type: number): number | false {
        return this.at(type, false)?.isBrief || false;
    }

    /** Place of the guide pointer, an empty record for types without one. */
    getGuidePoint(type: number): { x?: number; y?: number } {
        const row = this.at(type, false);
        return row ? { x: row.guideX, y: row.guideY } : {};
    }
}
