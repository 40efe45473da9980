/*
 * Looks up a piece's star, highest enhancement and suit by its item type, which is the key of the
 * row. A type without a row gives 0 for each of the three.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_equip_extra_item extends RowOf({
    id: 0,
    /** 1 to 7 */
    star_lev: 0,
    suit_id: 0,
    max_enhance_num: 0,
}) {}

/** Star, suit and highest enhancement of each piece that god mercenaries wear. */
export class s_equip_extra extends KeyTable(s_equip_extra_item) {
    static get Ins(): s_equip_extra {
        return Ins(s_equip_extra);
    }

    GetStar(itemType: number): number {
        return this.Query(itemType)?.star_lev ?? 0;
    }

    GetMaxEnhance(itemType: number): number {
        return this.Query(itemType)?.max_enhance_num ?? 0;
    }

    GetSuitId(itemType: number): number {
        return this.Query(itemType)?.suit_id ?? 0;
    }
}
