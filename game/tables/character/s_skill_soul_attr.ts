import { Ins } from '#core';
import { cellsFrom, RowOf, TableOf, valuesOf, type Row } from '#game';

/** One soul level of a hero's skill, with a percentage and a value for each job. */
export class s_skill_soul_attr_item extends RowOf({
    id: 0,
    /** Counted from 0. */
    skill_pos: 0,
    skill_soul_lev: 0,
    item_type_req: 0,
    item_num_req: 0,
    skill_lev_req: 0,
    heart_rank_lev_req: 0,
    percent1: 0,
    value1: 0,
}) {
    GetPercent(job: number): number {
        return cellsFrom(this, 'percent1', Infinity, 2)[job - 1] ?? 0;
    }

    GetVal(job: number): number {
        return cellsFrom(this, 'value1', Infinity, 2)[job - 1] ?? 0;
    }
}

export class s_skill_soul_attr extends TableOf(s_skill_soul_attr_item) {
    static get Ins(): s_skill_soul_attr {
        return Ins(s_skill_soul_attr);
    }

    private maxSoulLev = 0;

    override keyVal(row: Row): number {
        const { skill_pos, skill_soul_lev } = this.look(row);
        return this.indexRule(skill_pos, skill_soul_lev);
    }

    indexRule(pos: number, lev: number): number {
        return 100 * lev + pos;
    }

    /** @param skillPos counted from 1, the default skill */
    Query(skillPos: number, soulLev: number): s_skill_soul_attr_item | undefined {
        return this.at(this.indexRule(skillPos - 1, soulLev));
    }

    GetMaxLev(): number {
        return (this.maxSoulLev ||= Math.max(0, ...valuesOf<Row>(this.dicData).map(row => this.look(row).skill_soul_lev)));
    }
}
