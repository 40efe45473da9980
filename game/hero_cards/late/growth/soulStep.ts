import {
    CARD_ATTR,
    CARD_KIND,
    MainCommon,
    partN,
    rankCeiling,
    s_card,
    s_card_soul_attr,
    s_skill,
    showAttrRows,
    showSkillCell,
    ui,
    type CardInfo,
} from '#game';
import type { ChangeRowSkin, SkillChangeSkin, SoulStepSkin } from '#types';
import { TouchEvent, type Component } from '#engine';

const SKILL_PAIRS = 4;
const GOD_PET = 2;

/** A value, and what it becomes; without `next` it stands alone. */
export function showChange(row: ChangeRowSkin, now: number | string, next?: number | string): void {
    ui.SetText(row.now, now);
    ui.SetText(row.next, next ?? '');
    ui.ShowCtrl(row.arrow, next !== undefined);
}

/** A skill and its next level, which is left out when there is none. Taps open their tips. */
export function showSkillPair(pair: Component & SkillChangeSkin, now: number, next: number, mainType: number, cardAttr = 0): void {
    ui.showInLayout(pair, !!now);
    showSkillCell(pair.skill_old, now, mainType, cardAttr);
    showSkillCell(pair.skill_up, next, mainType, cardAttr);
    ui.showInLayout(pair.to_img, pair.skill_up.visible);
    for (const cell of [pair.skill_old, pair.skill_up]) ui.AddEvt(cell, TouchEvent.TAP, MainCommon.OnSkillTip);
}

/** The slots of the skills that rise with a card's soul level. */
function soulSkillSlots({ mainType, TypeID }: CardInfo): number[] {
    if (mainType === CARD_KIND.godMercenary) return Array.from({ length: SKILL_PAIRS }, (_, i) => CARD_ATTR.mainSkill + i);
    return s_card.Ins.QuerySubType(TypeID) === GOD_PET ? [CARD_ATTR.mainSkill, CARD_ATTR.godSkill] : [CARD_ATTR.mainSkill];
}

/** Skills, rank ceiling, power and attributes from one soul level to the next: the card's next step, or the one that it has just made. */
export function showSoulStep(step: SoulStepSkin, card: CardInfo, when: 'next' | 'made' | 'top'): void {
    const { mainType, TypeID } = card,
        made = when === 'made' ? 1 : 0,
        from = card.soulLevel - made,
        slots = soulSkillSlots(card);
    const change = (row: ChangeRowSkin, at: (soul: number) => number) =>
        showChange(row, at(from), when === 'top' ? undefined : at(from + 1));
    change(step.soul, soul => soul);
    change(step.maxlev, soul => rankCeiling(card, soul));
    change(step.power, soul => Math.floor(s_card_soul_attr.Ins.queryBy(TypeID, soul)?.bp ?? 0));
    for (let i = 0; i < SKILL_PAIRS; i++) {
        const own = card.GetAttr(slots[i]),
            isNew = !s_skill.Ins.IsEffectSkill(own - made),
            now = isNew ? own : own - made;
        // A skill that the step has brought stands alone: it had no level before.
        showSkillPair(partN(step, 'g', i + 1)!, now, now && !isNew && when !== 'top' ? now + 1 : 0, mainType, slots[i]);
    }
    showAttrRows(
        step,
        { row: 'tatt_g', name: 'tatt', value: 'tatt_num' },
        s_card_soul_attr.Ins.QueryObj(TypeID, when === 'top' ? from : from + 1),
    );
}
