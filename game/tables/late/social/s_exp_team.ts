import { Ins } from '#core';
import { RowOf, TableOf, valuesOf } from '#game';
import { ExpTeamMgr } from '#late';

/** A tier of the experience team's speed-ups. */
export class s_exp_team_item extends RowOf({ id: 0, spd_up_rank: 0, spd_up_max_times: 0, cost_type: 0, cost_num: 0, recv_max_times: 0 }) {
    get left_times(): number {
        return this.spd_up_max_times - ExpTeamMgr.Ins.getSpdUpTimes(this.spd_up_rank);
    }
}

export class s_exp_team extends TableOf(s_exp_team_item) {
    static get Ins(): s_exp_team {
        return Ins(s_exp_team);
    }

    private readonly tiers = this.rowBy('spd_up_rank');

    /** All tiers, the first one first. */
    getTiers(): s_exp_team_item[] {
        return valuesOf(this.tiers).map(row => this.view(row)!);
    }
}
