import { Ins } from '#core';
import { _SD, RowOf, TableOf } from '#game';

export class s_achieve_op_item extends RowOf({
    achieveId: 0,
    /** Where the "go" button leads, 0 for nowhere. */
    goId: 0,
    /** Progress shows as done or not done. */
    isBrief: 0,
    /** The guide pointer, from the middle of its control. */
    guideX: 0,
    guideY: 0,
    /** The window by its name in `WND`, and the control there. */
    guideSkin: _SD(5, ''),
    guideCtrl: _SD(6, ''),
}) {}

/** How achievements of a type are shown, and where they send the player. */
export class s_achieve_op extends TableOf(s_achieve_op_item) {
    static get Ins(): s_achieve_op {
        return Ins(s_achieve_op);
    }

    Query(type: number): number {
        return this.at(type)?.goId ?? 0;
    }

    IsBrief(type: number): number | false {
        return this.at(type)?.isBrief || false;
    }

    /** Place of the guide pointer, an empty record for types without one. */
    getGuidePoint(type: number): { x?: number; y?: number; skin?: string; control?: string } {
        const row = this.at(type);
        return row ? { x: row.guideX, y: row.guideY, skin: row.guideSkin, control: row.guideCtrl } : {};
    }
}
