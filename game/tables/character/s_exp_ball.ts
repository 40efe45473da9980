import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_exp_ball_item extends RowOf({
    /** Level of the server's best player from which the row holds. */
    lev: 0,
    /** Experience of one ball. */
    volume: 0,
}) {}

/** The experience balls grow with the server. */
export class s_exp_ball extends TableOf(s_exp_ball_item) {
    static get Ins(): s_exp_ball {
        return Ins(s_exp_ball);
    }

    private readonly rows = this.allRows();

    queryByLev(topLevel: number): s_exp_ball_item | undefined {
        return this.view(this.rows.findLast(row => this.look(row).lev <= topLevel));
    }
}
