import { Ins } from '#core';
import { type Row, RowOf, TableOf, TEAM_SKILL } from '#game';
import { getActMapName } from '#late';

/** Activities that count as one. */
const GROUP = [62, 63, 64];

/** An activity in which a skill of the experience team acts. */
export class s_exp_team_skill_item extends RowOf({ id: 0, type: 0, ait_type: 0, skill_id: 0, rate: 0, svr_day: 0 }) {
    getAllActTypes(): number[] {
        return GROUP.includes(this.ait_type) ? [...GROUP] : [this.ait_type];
    }

    getActMapName(): string {
        return getActMapName(this.ait_type);
    }
}

export class s_exp_team_skill extends TableOf(s_exp_team_skill_item) {
    static get Ins(): s_exp_team_skill {
        return Ins(s_exp_team_skill);
    }

    private readonly rows = this.allRows();
    private readonly skills = this.rowsBy('skill_id');

    getItemsBySkill(skillId: number): s_exp_team_skill_item[] {
        return this.skills[skillId]?.map(row => this.view(row)!) ?? [];
    }

    /** The skills that a full team may claim. */
    getLimitSkills(): number[] {
        const isLimit = (row: Row) => this.look(row).type === TEAM_SKILL.limit;
        return this.rows.filter(isLimit).map(row => this.look(row).skill_id);
    }

    matchActType(activityType: number, skillId: number): boolean {
        return this.getRate(activityType, skillId) > 0;
    }

    /** What a skill adds to the team's power in an activity, in hundredths of a percent. */
    getRate(activityType: number, skillId: number): number {
        return this.getItemsBySkill(skillId).find(it => it.getAllActTypes().includes(activityType))?.rate ?? 0;
    }
}
