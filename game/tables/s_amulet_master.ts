import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Row } from '#game';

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
    static get Ins(): s_amulet_master { return Ins(s_amulet_master); }

    /** The level in force at a star; above the last level there is none. */
    QueryItem(type: number, star: number): s_amulet_master_item | undefined {
        let previous: Row | undefined;
        for (const row of valuesOf(this.dicData)) {
            if (row[1] === type && row[2] >= star) return this.view(row[2] === star ? row : previous?.[1] === type ? previous : undefined);
            previous = row;
        }
        return undefined;
    }

    QueryNextLevItem(type: number, star: number): s_amulet_master_item | undefined {
        return this.look(valuesOf(this.dicData).find(row => row[1] === type && row[2] > star));
    }
}
