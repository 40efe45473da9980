import { Ins, Observer, type ObserverEvent } from '#core';
import {
    BattleInfoMgr,
    CAMP,
    CARD_KIND,
    EVT_BATTLE_NEXT_UNIT,
    EVT_BATTLE_ROUND,
    EVT_ELEMENT_SKILL_CAST,
    s_card,
    s_sj_element_skill,
    s_skill_cd,
} from '#game';

export interface ElementCooldown {
    skillId: number;
    eleType: number;
    /** God mercenaries of the side that have the element. */
    num: number;
    /** Rounds left, and what they start from: before the first cast, and after each. */
    cd: number;
    firstCd: number;
    roundCd: number;
}

export const CAMPS = Object.values(CAMP);

/** The elements of the god mercenaries among these cards. */
export const elementsOfGods = (cardTypes: number[]): number[] =>
    cardTypes.filter(type => s_card.Ins.getHeroType(type) === CARD_KIND.godMercenary).map(type => s_card.Ins.QueryEleType(type));

/** The element skills that a side with these cards has. */
export function elementCooldowns(cardTypes: number[]): ElementCooldown[] {
    const elements = elementsOfGods(cardTypes);
    return [...new Set(elements)]
        .sort((a, b) => a - b)
        .flatMap(eleType => {
            const count = elements.filter(it => it === eleType).length,
                num = Math.min(count, s_sj_element_skill.Ins.QueryMaxLev(eleType)),
                skillId = s_sj_element_skill.Ins.QueryByEle(eleType, num)?.skill_id ?? 0,
                row = s_skill_cd.Ins.Query(skillId);
            return row ? [{ skillId, eleType, num, cd: row.cd_before + 1, firstCd: row.cd_before, roundCd: row.cd_after }] : [];
        });
}

/** Counts the rounds until each element skill can fire, also while the skin of their window is on its way. */
export class ElementCooldownMgr {
    static get Ins(): ElementCooldownMgr {
        return Ins(ElementCooldownMgr);
    }

    /** By camp. */
    readonly skills: Record<number, ElementCooldown[]> = { 1: [], 2: [] };

    constructor() {
        // The next wave has other foes, and the player's fallen fighters don't return.
        Observer.addEventListener(EVT_BATTLE_NEXT_UNIT, this.begin, this);
        Observer.addEventListener(EVT_BATTLE_ROUND, this.onRound, this);
        Observer.addEventListener(EVT_ELEMENT_SKILL_CAST, this.onCast, this);
    }

    begin(): void {
        for (const camp of CAMPS) this.skills[camp] = elementCooldowns(this.cardsOf(camp));
    }

    cardsOf(camp: number): number[] {
        return Object.values(BattleInfoMgr.Ins.GetCamp(camp)).map(card => card.card_type);
    }

    private onRound(): void {
        for (const skill of CAMPS.flatMap(camp => this.skills[camp])) skill.cd = Math.max(0, skill.cd - 1);
    }

    private onCast({ data: { skillId, bAtker } }: ObserverEvent<typeof EVT_ELEMENT_SKILL_CAST>): void {
        for (const skill of this.skills[bAtker ? CAMP.own : CAMP.foes]) if (skill.skillId === skillId) skill.cd = skill.roundCd + 1;
    }
}
