/*
 * Keeps the costs of raising skills, with the skill as the key.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** What raising a god mercenary's skill from a level costs. */
export class s_st_levup_item extends RowOf({ id: 0, skill_id: 0, lev: 0, cost_type: 0, cost_num: 0, suc_pro: 0 }) {}

export class s_st_levup extends KeyTable(s_st_levup_item) {
    static get Ins(): s_st_levup {
        return Ins(s_st_levup);
    }
    override keyIndex = s_st_levup_item.prototype.places.skill_id;

    private readonly costArr = this.valuesIn('cost_type');

    GetCostArr(): number[] {
        // Hands out the one stored array, so a caller that sorts or changes it changes it for the
        // others.
        return this.costArr;
    }
}
