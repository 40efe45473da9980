/*
 * Keeps the handbook groups in the order they are parsed, along with one flat list of all their
 * cards. Groups are addressed by their index from 0, not by their lev.
 */
import { Ins } from '#core';
import { _SD_IS, cellsFrom, RowOf, TableOf, type Row } from '#game';

/** A group of the card handbook: up to twenty cards. */
export class s_handbook_item extends RowOf({ lev: 0, byCall: _SD_IS(1, 1), card1: 0 }) {
    /**
     * Unused places hold 0 and are left out, so a group can be shorter than twenty.
     */
    get cardArr(): number[] {
        return cellsFrom(this, 'card1', 20).filter(type => type);
    }
}

export class s_handbook extends TableOf(s_handbook_item) {
    static get Ins(): s_handbook {
        return Ins(s_handbook);
    }

    private readonly obj: Row[] = [];
    private readonly allArrItems: number[] = [];

    override parseItem(row: Row): void {
        this.obj.push(row);
        // Cards are appended without a duplicate check, so a card in two groups is listed twice.
        this.allArrItems.push(...this.look(row).cardArr);
    }

    queryItem(index: number): s_handbook_item | undefined {
        return this.view(this.obj[index]);
    }

    GetArr(index: number): number[] {
        return this.queryItem(index)?.cardArr ?? [];
    }

    getTotalTypeNum(): number {
        return this.obj.length;
    }

    /**
     * Hands out the table's own list; sorting or editing it would change it for every caller.
     */
    getAllArr(): number[] {
        return this.allArrItems;
    }

    /**
     * Scans the groups in order and returns the first that contains the card.
     */
    getItemByCardType(cardType: number): s_handbook_item | undefined {
        return this.view(this.obj.find(row => this.look(row).cardArr.includes(cardType)));
    }
}
