/*
 * Leads from a seal stone's item type to its display name and up to eight skill ids.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_verify_seal_stone_item extends RowOf({
    id: 0,
    item_typeid: 0,
    skill_id1: 0,
    skill_id2: 0,
    skill_id3: 0,
    skill_id4: 0,
    skill_id5: 0,
    skill_id6: 0,
    skill_id7: 0,
    skill_id8: 0,
    show_name: '',
}) {}

/** The skills that a seal stone shows, by its item type. */
export class s_verify_seal_stone extends KeyTable(s_verify_seal_stone_item) {
    static get Ins(): s_verify_seal_stone {
        return Ins(s_verify_seal_stone);
    }
    /**
     * Rows are keyed by this column instead of `id`, so key lookups must be given an item type.
     */
    override keyIndex = s_verify_seal_stone_item.prototype.places.item_typeid;
}
