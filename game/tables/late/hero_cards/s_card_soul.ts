import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_card_soul_item extends RowOf({
    type_id: 0,
    soul: 0,
    hp: 0,
    mp: 0,
    mag_att: 0,
    att: 0,
    phy_def: 0,
    mag_def: 0,
    hit: 0,
    dod: 0,
    cri: 0,
    cri_def: 0,
    spe: 0,
}) {}

/** Base attributes of a card type by soul level. */
export class s_card_soul extends KeyTable(s_card_soul_item) {
    static get Ins(): s_card_soul {
        return Ins(s_card_soul);
    }
}
