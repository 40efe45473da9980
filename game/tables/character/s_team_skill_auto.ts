import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_team_skill_auto_item extends RowOf({
    id: 0,
    /** Job line, 1 to 3. */
    type: 0,
    /** Step of the job's skill quality. */
    lev_req: 0,
    /** A skill type. */
    skill_id: 0,
}) {}

/** The skills that the automatic upgrade raises. */
export class s_team_skill_auto extends TableOf(s_team_skill_auto_item) {
    static get Ins(): s_team_skill_auto {
        return Ins(s_team_skill_auto);
    }

    private readonly obj = this.rowsBy('type', 'lev_req');

    QueryByType(type: number, levReq: number): number[] | undefined {
        return this.obj[type]?.[levReq]?.map(row => this.look(row).skill_id);
    }
}
