import { Ins } from '#core';
import { attrColumns, attrPairs, attrsPower, RowOf, TableOf } from '#game';

export class s_card_soul_bead_item extends RowOf({
    /** Card main type. */
    card_type: 0,
    /** Level of the bead. */
    bead_id: 0,
    rank_req: 0,
    item_type_req: 0,
    item_num_req: 0,
    ...attrColumns(7),
    /** Effect of the bead in hundredths of a percent. */
    power: 0,
}) {}

/** Soul beads of each card main type, by level. */
export class s_card_soul_bead extends TableOf(s_card_soul_bead_item) {
    static get Ins(): s_card_soul_bead {
        return Ins(s_card_soul_bead);
    }

    private readonly types = this.rowBy('card_type', 'bead_id');

    Query(mainType: number, beadId: number): s_card_soul_bead_item | undefined {
        return this.fresh(this.types[mainType]?.[beadId]);
    }

    /** Battle power of the bead's attributes. */
    GetPower(mainType: number, beadId: number): number {
        const row = this.look(this.types[mainType]?.[beadId]);
        return row ? attrsPower(attrPairs(row, 'attr_type1', 7)) : 0;
    }
}
