import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

/**
 * What a level of the role's skills costs. Rows of role skills name a position, rows of job skills a whole skill id, and the
 * columns after the level differ in meaning.
 */
export class s_team_skill_cost_item extends RowOf({
    id: 0,
    skill_id: 0,
    lev_req: 0,
    /** Role skill: the sum paid. Job skill: the item type paid. */
    exp_cost: 0,
    /** Role skill: the level that the base skill must have. Job skill: how many items. */
    cost_num: 0,
    role_qua: 0,
}) {}

export class s_team_skill_cost extends TableOf(s_team_skill_cost_item) {
    static get Ins(): s_team_skill_cost {
        return Ins(s_team_skill_cost);
    }

    private readonly obj = this.rowBy('skill_id', 'lev_req');

    override keyVal(row: Row): number {
        const { skill_id, lev_req } = this.look(row);
        return this.indexRule(skill_id, lev_req);
    }

    Query(skillIdOrPos: number, lev: number): s_team_skill_cost_item | undefined {
        return this.at(this.indexRule(skillIdOrPos, lev));
    }

    QueryBySkillId(skillIdOrPos: number, lev: number): s_team_skill_cost_item | undefined {
        return this.fresh(this.obj[skillIdOrPos]?.[lev]);
    }

    indexRule(a: number, b: number): number {
        return 100 * b + a || 0;
    }
}
