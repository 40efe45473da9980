import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** When a step begins, in ms from the start of its show, and the ids of its events. */
export type ShowStep = readonly [time: number, ...events: number[]];

export class SkillShowData extends RowOf({ id: 0, steps: [] as ShowStep[] }) {}

/** What fighters are seen to do. Ids stay below 1000: a role keeps them in one list with skill types. */
export class SkillShowMgr extends TableOf(SkillShowData) {
    static get Ins(): SkillShowMgr {
        return Ins(SkillShowMgr);
    }

    private readonly rows = this.allRows();

    get OrgData(): SkillShowData[] {
        return this.rows.map(row => this.view(row)!);
    }

    Query(showId: number): readonly ShowStep[] | undefined {
        return this.at(showId)?.steps;
    }
}
