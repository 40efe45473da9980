/*
 * Finds the award row for an achievement type and an exact goal among rows grouped by type
 * beforehand.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_achieve_multiple_award_item extends RowOf({ id: 0, AchieveType: 0, GoalVal: 0, multiple: 0, cost_item: 0, cost_num: 0 }) {}

/** Awards that can be claimed several times over, and what it costs. */
export class s_achieve_multiple_award extends KeyTable(s_achieve_multiple_award_item) {
    static get Ins(): s_achieve_multiple_award {
        return Ins(s_achieve_multiple_award);
    }

    private readonly typeRows = this.rowsBy('AchieveType');

    /**
     * Only an exact GoalVal matches, the first such row wins, and an unknown type finds nothing.
     */
    GetAchItem(type: number, goal: number): s_achieve_multiple_award_item | undefined {
        return this.view(this.typeRows[type]?.find(row => this.look(row).GoalVal === goal));
    }
}
