import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

export class s_amulet_random_skill_item extends RowOf({ id: 0, amulet_type: 0, skill_qua: 0, skill_id: 0, rate: 0 }) {}

/** Skills that a kind of amulet can roll. */
export class s_amulet_random_skill extends KeyTable(s_amulet_random_skill_item) {
    static get Ins(): s_amulet_random_skill {
        return Ins(s_amulet_random_skill);
    }

    private readonly types = this.rowsBy('amulet_type');

    getItemBySkillType(amuletType: number): Row[] | undefined {
        return this.types[amuletType];
    }
}
