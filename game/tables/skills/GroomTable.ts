import { cellsFrom, GodMerMgr, KeyTable, RowOf, s_skill_item } from '#game';

/** Skills that suit a card, in the columns after it; an empty column holds 0. */
export class GroomItem extends RowOf({ card_id: 0, skill1: 0 }) {
    get skill_arr(): number[] {
        return cellsFrom(this, 'skill1').filter(Boolean);
    }
}

/** Base of the tables that recommend skills. */
export class GroomTable extends KeyTable(GroomItem) {
    /** Recommended skills that the card has not learned yet. */
    GetSkillArr(cardId: number): number[] {
        return this.Query(cardId)?.skill_arr.filter(skill => !GodMerMgr.Ins.HasLearnSkill(cardId, skill)) ?? [];
    }

    /** Any level of a recommended skill is recommended. */
    isRecommendSkill(skillId: number, cardId: number): boolean {
        return this.Query(cardId)?.skill_arr.includes(s_skill_item.GetInitSkill(skillId)) ?? false;
    }

    hasRecommend(cardId: number): boolean {
        return this.GetSkillArr(cardId).length > 0;
    }
}
