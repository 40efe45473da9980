/*
 * Describes elements by rows whose id is the element number. Super elements count on from
 * FIRST_SUPER_ELEMENT, so their places and numbers convert by a plain offset.
 */
import { Ins } from '#core';
import { _SD_IS, FIRST_SUPER_ELEMENT, isSuperGmEle, keyTable, RowOf, s_gm_pos_buff_new } from '#game';

export class s_gm_pos_buff_show_item extends RowOf({ id: 0, icon: '', name: '', show_restraint: _SD_IS(3, 1), desc: '', ani: '' }) {
    get ele(): number {
        return this.id;
    }

    /** Place among the super elements, from 1. */
    get super_idx(): number {
        return this.ele - FIRST_SUPER_ELEMENT + 1;
    }

    /** How many cards of the element stand in the formation. */
    get isActive(): number {
        // A count, not a flag, though 0 still reads as false in a condition.
        return s_gm_pos_buff_new.Ins.getNumByEle(this.ele);
    }

    get isSuper(): boolean {
        return isSuperGmEle(this.ele);
    }
}

/** Title and icon of the god mercenaries' elements. */
export class s_gm_pos_buff_show extends keyTable(s_gm_pos_buff_show_item) {
    static get Ins(): s_gm_pos_buff_show {
        return Ins(s_gm_pos_buff_show);
    }

    private readonly _ids = this.valuesIn('id');

    queryByEle(ele: number): s_gm_pos_buff_show_item | undefined {
        return this.at(ele);
    }

    /**
     * Reverses super_idx: place 1 is FIRST_SUPER_ELEMENT itself, place 2 the element after it.
     */
    querySuperByIdx(idx: number): s_gm_pos_buff_show_item | undefined {
        return this.at(FIRST_SUPER_ELEMENT + idx - 1);
    }

    get all_ids(): number[] {
        return this._ids;
    }

    /**
     * Builds a new array at each read, whereas all_ids hands out the shared one.
     */
    get super_ids(): number[] {
        return this._ids.filter(isSuperGmEle);
    }
}
