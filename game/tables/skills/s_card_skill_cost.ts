import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

export class s_card_skill_cost_item extends RowOf({
    id: 0,
    /** Card main type. */
    type_id: 0,
    /** The level that is raised. */
    skill_lev: 0,
    cost_item_type: 0,
    cost_item_num: 0,
    rank_req: 0,
}) {}

/** Price of a skill level, by card main type. */
export class s_card_skill_cost extends TableOf(s_card_skill_cost_item) {
    static get Ins(): s_card_skill_cost {
        return Ins(s_card_skill_cost);
    }

    override keyVal(row: Row): number {
        const { type_id, skill_lev } = this.look(row);
        return this.indexRule(type_id, skill_lev);
    }

    indexRule(mainType: number, skillLev: number): number {
        return 100 * skillLev + mainType;
    }

    Query(mainType: number, skillLev: number): s_card_skill_cost_item | undefined {
        return this.at(this.indexRule(mainType, skillLev));
    }
}
