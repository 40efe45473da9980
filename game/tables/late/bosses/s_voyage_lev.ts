import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Dic, type Row } from '#game';

/** A level of the exploration. */
export class s_voyage_lev_item extends RowOf({
    lev: 0,
    exp_need: 0,
    gift_id: 0,
    /** Non-zero when the level grants a title. */
    show: 0,
    title_id: 0,
}) {}

export class s_voyage_lev extends KeyTable(s_voyage_lev_item) {
    static get Ins(): s_voyage_lev {
        return Ins(s_voyage_lev);
    }

    /** The levels with a title. */
    private readonly obj: Dic<Row> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { lev, show } = this.look(row);
        if (show) this.obj[lev] ??= row;
    }

    /** The next title above a level. */
    QueryTitleItem(lev: number): s_voyage_lev_item | undefined {
        return this.view(valuesOf(this.obj).find(row => this.look(row).lev > lev));
    }

    GetVoyageLevItemArr(): s_voyage_lev_item[] {
        return valuesOf<Row>(this.dicData).map(row => this.fresh(row));
    }
}
