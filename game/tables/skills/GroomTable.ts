import { GodMerMgr, KeyTable, s_skill_item, VQDataBase } from '#game';

/** Skills that suit a card, in the columns after it; an empty column holds 0. */
export class GroomItem extends VQDataBase {
    get card_id(): number {
        return this.valOf(0) ?? 0;
    }

    get skill_arr(): number[] {
        return this.data.slice(1).filter(Boolean);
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
        const row = this.dicData[cardId];
        return !!row && row.indexOf(s_skill_item.GetInitSkill(skillId), 1) > 0;
    }

    hasRecommend(cardId: number): boolean {
        return this.GetSkillArr(cardId).length > 0;
    }
}
