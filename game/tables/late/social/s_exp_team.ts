import { Ins } from '#core';
import { ExpTeamMgr, RowOf, TableOf, type Row } from '#game';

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

    private readonly _lev2arr = this.rowBy('spd_up_rank');
    private _max_rank = 0;
    private readonly _arrs = this.allRows();

    override parseItem(row: Row): void {
        super.parseItem(row);
        this._max_rank = Math.max(this._max_rank, this.look(row).spd_up_rank);
    }

    getMaxRank(): number {
        return this._max_rank;
    }

    getByRank(rank: number): s_exp_team_item | undefined {
        return this.view(this._lev2arr[rank]);
    }

    /** The tier in force when some speed-ups of a tier are used. */
    getByCurr(rank: number, used: number): s_exp_team_item | undefined {
        const tier = this.getByRank(rank);
        return tier && used >= tier.spd_up_max_times && rank < this._max_rank ? this.getByRank(rank + 1) : tier;
    }

    getAllArrs(): Row[] {
        return this._arrs;
    }
}
