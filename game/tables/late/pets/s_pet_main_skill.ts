import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf, s_skill } from '#game';

const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

/** A pet's main skills, and how many of its skills may be locked. */
export class s_pet_main_skill_item extends RowOf({ card_id: 0, skill_num: 0, skill1: 0, skill2: 0, skill3: 0 }) {
    /** @param i counted from 1 */
    getSkillAt(i: number): number | undefined {
        return cellsFrom(this, 'skill1')[i - 1];
    }
}

export class s_pet_main_skill extends KeyTable(s_pet_main_skill_item) {
    static get Ins(): s_pet_main_skill {
        return Ins(s_pet_main_skill);
    }

    GetMaxNum(cardId: number): number {
        return this.Query(cardId)?.skill_num ?? 0;
    }

    /** True at any level of a main skill. */
    IsMainSkill(cardId: number, skill: number): boolean {
        const row = this.Query(cardId),
            type = s_skill.getSkillType(skill);
        return !!row && SLOTS.some(i => s_skill.getSkillType(row.getSkillAt(i) ?? NaN) === type);
    }
}
