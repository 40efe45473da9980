/*
 * Picks an offer by the player's present VIP experience, scanning the rows at each call; the first
 * match wins.
 */
import { Ins } from '#core';
import { ATTR, ownAttr, RowOf, TableOf, valuesOf, type Row } from '#game';

/** What is offered to a player whose VIP experience lies in a range. */
export class s_vip_push_item extends RowOf({ id: 0, vip_exp_beg: 0, vip_exp_end: 0, gift_id: 0, img: '', goType: 0 }) {}

export class s_vip_push extends TableOf(s_vip_push_item) {
    static get Ins(): s_vip_push {
        return Ins(s_vip_push);
    }

    getValidItem(): s_vip_push_item | undefined {
        const exp = ownAttr(ATTR.vipExp);
        const row = valuesOf<Row>(this.dicData).find(it => {
            const { vip_exp_beg, vip_exp_end } = this.look(it);
            // The end is left out so that adjoining ranges don't overlap: with 0 to 100 and 100 to
            // 500, 100 fits only the second.
            return vip_exp_beg <= exp && exp < vip_exp_end;
        });
        return this.view(row);
    }
}
