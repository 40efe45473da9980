import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_lev_award_item extends RowOf({
    /** Levels that the team is below the world, at least. */
    lev_dif: 0,
    /** Share of the level's experience, in ten-thousandths. */
    rate: 0,
}) {}

/** Experience that the world level gives to teams below it. */
export class s_lev_award extends TableOf(s_lev_award_item) {
    static get Ins(): s_lev_award {
        return Ins(s_lev_award);
    }

    private readonly rows = this.allRows();

    /** 0 for teams that the world isn't ahead of. */
    GetRate(teamLevel: number, worldLevel: number): number {
        return this.look(this.rows.findLast(row => this.look(row).lev_dif <= worldLevel - teamLevel))?.rate ?? 0;
    }
}
