import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_amulet_master_item extends RowOf({
    id: 0,
    /** Battle position of the god mercenary. */
    type: 0,
    /** Star that both amulets must have. */
    star: 0,
    skill1: 0,
    skill2: 0,
    skill3: 0,
}) {
    get skillIdArr(): number[] {
        return [this.skill1, this.skill2, this.skill3];
    }
}

/** Master levels of amulets, which unlock skills. Rows of a position rise by star. */
export class s_amulet_master extends KeyTable(s_amulet_master_item) {
    static get Ins(): s_amulet_master {
        return Ins(s_amulet_master);
    }

    private readonly types = this.rowsBy('type');

    /** The level in force at a star; above the last level there is none. */
    QueryItem(type: number, star: number): s_amulet_master_item | undefined {
        const rows = this.types[type] ?? [],
            at = rows.findIndex(row => this.look(row).star >= star);
        return this.view(this.look(rows[at])?.star === star ? rows[at] : rows[at - 1]);
    }

    QueryNextLevItem(type: number, star: number): s_amulet_master_item | undefined {
        return this.view(this.types[type]?.find(row => this.look(row).star > star));
    }
}
