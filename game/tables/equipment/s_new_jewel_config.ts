import { Ins } from '#core';
import { keyTable, NewJewelMgr, RowOf, valuesOf, type Row } from '#game';

/** A jewel slot; its key is 10 × equipment position + slot. */
export class s_new_jewel_config_item extends RowOf({
    pos_id: 0,
    opn_lev: 0,
    buy_lev: 0,
    cost_emoney: 0,
    gift_id: 0,
    jewel_type: 0,
    /** Magic rank of the equipment position that unlocks the slot. */
    equip_pos_rank: 0,
}) {}

export class s_new_jewel_config extends keyTable(s_new_jewel_config_item) {
    static get Ins(): s_new_jewel_config {
        return Ins(s_new_jewel_config);
    }

    private configs: Row[] = [];

    queryEx(equipPos: number, slot: number): s_new_jewel_config_item | undefined {
        const key = NewJewelMgr.Ins.getJewelPos(equipPos, slot);
        return key ? this.query(key) : undefined;
    }

    sortByOpnLev(rowA: Row | undefined, rowB: Row | undefined): number {
        if (!rowA || !rowB) return 0;
        const a = this.look(rowA),
            b = this.GetItem2(rowB);
        return Math.sign(a.opn_lev - b.opn_lev) || a.pos_id - b.pos_id;
    }

    /** All rows in the order in which they open, in one list that stays. */
    getSortArr(): Row[] {
        if (!this.configs.length) this.configs = valuesOf<Row>(this.dicData).sort((a, b) => this.sortByOpnLev(a, b));
        return this.configs;
    }

    /** A row's place in that order, from 1. */
    getShowIndex(row: Row): number {
        return Math.max(0, this.getSortArr().indexOf(row)) + 1;
    }

    /** True when the position's jewels are open. */
    JewelLockByPos(equipPos: number, magicRank: number): boolean {
        const slot = this.queryEx(equipPos, 1);
        return !!slot && slot.equip_pos_rank <= magicRank;
    }
}
