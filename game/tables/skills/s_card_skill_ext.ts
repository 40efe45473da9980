import { Ins } from '#core';
import { _SD, cellsFrom, RowOf, TableOf } from '#game';

/** Kinds of skills that a card type has beside its own. */
export enum CARD_SKILL_EXT_TYPE {
    CARD_SKILL_EXT_TYPE_GOD_KING_RACE = 1,
}

export class s_card_skill_ext_item extends RowOf({ id: 0, cardType: 0, main_type: 0, ext_type: 0, skill_id1: 0, skill_id4: _SD(8, 0) }) {
    get skill_arr(): number[] {
        return cellsFrom(this, 'skill_id1', 5).filter(Boolean);
    }
}

/** Extension skills of a card type, by kind. */
export class s_card_skill_ext extends TableOf(s_card_skill_ext_item) {
    static get Ins(): s_card_skill_ext {
        return Ins(s_card_skill_ext);
    }

    private readonly SkillArrObj = this.rowBy('cardType', 'ext_type');

    getSkills(cardType: number, extType: number): number[] | undefined {
        return this.look(this.SkillArrObj[cardType]?.[extType])?.skill_arr;
    }

    getSkill(index: number, cardType: number, extType: number): number {
        return this.getSkills(cardType, extType)?.[index] ?? 0;
    }
}
