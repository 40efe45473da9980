/*
 * Links map modes, cards and the seal stones they drop, through two indexes over the same rows.
 * One goes from mode to card type and serves the lists, names and prompt of a mode; the other
 * leads from a stone's item id back to its row.
 */
import { Ins } from '#core';
import { keyTable, RowOf, s_card, valuesOf, VQComStr, type Dic, type Row } from '#game';
import { TEXT } from '#texts';

export class s_drop_seal_stone_item extends RowOf({ id: 0, map_mode: 0, card_typeid: 0, gift_id: 0, map_name: '', item_id: 0 }) {}

/** Seal stones that cards drop on maps. */
export class s_drop_seal_stone extends keyTable(s_drop_seal_stone_item) {
    static get Ins(): s_drop_seal_stone {
        return Ins(s_drop_seal_stone);
    }

    private readonly dropDicInfo = this.rowBy('map_mode', 'card_typeid');
    /**
     * Holds a single row per item id, so a stone is expected to belong to one mode and card.
     */
    private readonly item2CardDicInfo = this.rowBy('item_id');

    GetTypeIds(mapMode: number): number[] | undefined {
        return this.rows(mapMode)?.map(row => this.look(row).card_typeid);
    }

    GetItemIds(mapMode: number): number[] | undefined {
        return this.rows(mapMode)?.map(row => this.look(row).item_id);
    }

    GetMapName(mapMode: number): string | undefined {
        // The name is read from one row only, so all rows of a mode should carry the same one.
        return this.look(this.rows(mapMode)?.[0])?.map_name;
    }

    GetPromptDesc(mapMode: number): string {
        // A card type that `s_card` doesn't know becomes an empty list, which `flatMap` drops; an
        // unknown mode thus gives an empty text.
        const cards = (this.GetTypeIds(mapMode) ?? []).flatMap(id => s_card.Ins.Query(id) ?? []);
        return cards.map(card => card.desc).join(VQComStr.Ins.Get(TEXT.listComma));
    }

    GetDropDicInfo(): Dic<Dic<Row>> {
        return this.dropDicInfo;
    }

    getDropInfoByItemId(itemId: number): s_drop_seal_stone_item | undefined {
        return this.view(this.item2CardDicInfo[itemId]);
    }

    /** Number of map modes. */
    getMaxMode(): number {
        return Object.keys(this.dropDicInfo).length;
    }

    /** A mode's rows by card type. */
    private rows(mapMode: number): Row[] | undefined {
        const mode = this.dropDicInfo[mapMode];
        // Stays undefined for an unknown mode, which the callers pass on through `?.`.
        return mode && valuesOf(mode);
    }
}
