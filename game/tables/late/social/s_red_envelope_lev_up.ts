import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** A level to which a red envelope can be raised before it is sent. */
export class s_red_envelope_lev_up_item extends RowOf({
    id: 0,
    srctype: 0,
    lev: 0,
    cost_item: 0,
    cost_num: 0,
    red_item1: 0,
    red_num1: 0,
    red_item2: 0,
    red_num2: 0,
}) {}

export class s_red_envelope_lev_up extends TableOf(s_red_envelope_lev_up_item) {
    static get Ins(): s_red_envelope_lev_up {
        return Ins(s_red_envelope_lev_up);
    }
    override keyIndex = s_red_envelope_lev_up_item.prototype.places.lev;

    QueryByLev(lev: number): s_red_envelope_lev_up_item | undefined {
        return this.at(lev);
    }

    CanUp(lev: number): boolean {
        return !!this.QueryByLev(lev + 1);
    }
}
