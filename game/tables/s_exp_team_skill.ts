/*
 * Links skills of the team to the activities they act in. Parsing collects row ids by skill, and
 * the lookups turn those ids back into items. Matching an activity goes through getAllActTypes, so
 * a row for one grouped activity covers the whole group.
 */
import { Ins } from '#core';
import { getActMapName, RowOf, TableOf, type Dic, type Row } from '#game';

/** Activities that count as one. */
const GROUP = [62, 63, 64];

/** An activity in which a skill of the experience team acts. */
export class s_exp_team_skill_item extends RowOf({ id: 0, type: 0, ait_type: 0, skill_id: 0, rate: 0, svr_day: 0 }) {
    getAllActTypes(): number[] {
        // Type 63 gives [62, 63, 64], type 5 just [5]. The spread hands out a copy, so a caller
        // that changes the list leaves GROUP intact.
        return GROUP.includes(this.ait_type) ? [...GROUP] : [this.ait_type];
    }

    getActMapName(): string {
        return getActMapName(this.ait_type);
    }
}

export class s_exp_team_skill extends TableOf(s_exp_team_skill_item) {
    static get Ins(): s_exp_team_skill { return Ins(s_exp_team_skill); }

    private readonly skill2ids: Dic<number[]> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, skill_id } = this.look(row);
        (this.skill2ids[skill_id] ??= []).push(id);
    }

    getIdsBySkill(skillId: number): number[] {
        return this.skill2ids[skillId] ?? [];
    }

    getItemsBySkill(skillId: number): s_exp_team_skill_item[] {
        return this.getIdsBySkill(skillId).map(id => this.at(id)!);
    }

    matchActType(activityType: number, skillId: number): boolean {
        return this.getIdsBySkill(skillId).some(id => this.at(id, false)!.getAllActTypes().includes(activityType));
    }
}
