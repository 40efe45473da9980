// Pieces that the pop-ups about one card share.
import type { Component, DisplayObject } from '#engine';
import { EFFECT_POS, UIEffect, type IEffectBase } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    GetEffectVal,
    MainCommon,
    PAPER_COLOR,
    s_card,
    s_card_soul_attr,
    s_effect,
    s_skill,
    s_star_pos,
    ui,
    type CardInfo,
} from '#game';
import type { CardStageSkin, SkillSkin, SoulLevelTblSkin } from '#types';
import { TEXT } from '#texts';

const FIGURE_SCALE = 0.8;
/** The heights of the tallest figure in its large pose, and of an aura. */
export const FIGURE_HEIGHT = 270;
const AURA_HEIGHT = 310;
const FIGURE_MIDDLE = 85;
/** Of a stage's height, what the pedestal and the upper edge take. */
const STAGE_MARGIN = 64;

/** What shines behind a card in the look of a rank. */
export function showCardAura(aura: CardStageSkin['aura'], cardType: number, lookRank: number): void {
    const look = s_star_pos.Ins.QueryByType(cardType, lookRank);
    UIEffect.DelSeqAni(aura);
    for (const effect of [look?.effect1, look?.effect2, look?.effect3]) if (effect) UIEffect.AddEffectFront(aura, effect);
}

/** Plays a great moment once, about whoever stands on `feet`. */
export function celebrate(feet: DisplayObject | null | undefined, show: string): IEffectBase | null {
    const effect = UIEffect.AddEffectFront(feet, show, EFFECT_POS.center, 1);
    if (effect) effect.y = -FIGURE_MIDDLE;
    return effect;
}

/** A card's figure on a pedestal, under its name and a row of stars. @param lookRank the rank whose look it has */
export function showCardStage(stage: Component & CardStageSkin, card: CardInfo, stars = card.soulLevel, lookRank = card.rank): void {
    const type = s_card.Ins.Query(card.TypeID);
    if (!type) return;
    MainCommon.SetMerBody(stage.body, card.TypeID, card.GetAttr(CARD_ATTR.variantLook) ? 1 : 0, 0, lookRank);
    const look = s_star_pos.Ins.QueryByType(card.TypeID, lookRank);
    const fitting = (stage.height - STAGE_MARGIN) / (look?.effect1 ? AURA_HEIGHT : FIGURE_HEIGHT);
    stage.feet.scaleX = stage.feet.scaleY = Math.min(fitting, (FIGURE_SCALE * (look?.scaleX || 100)) / 100);
    showCardAura(stage.aura, card.TypeID, lookRank);
    MainCommon.SetPointByQua(stage.pet_quality, type.quality, type.subType);
    MainCommon.showStar2(stage.star, stars, card.mainType);
    ui.SetTextByQua(stage.mName, s_card.Ins.GetDefName(card), type.quality);
    ui.SetImg(stage.element_user, MainCommon.GetEleImg(s_card.Ins.QueryEleType(card.TypeID)));
}

/** A skill with its name in a `SkillSkin`, ready for `MainCommon.OnSkillTip`; hidden without a skill. */
export function showSkillCell(cell: Component & SkillSkin, skillId: number, mainType: number, cardAttr = 0): void {
    const id = skillId && s_skill.Ins.GetEffectSkillId(skillId),
        row = s_skill.Ins.Query(id);
    if (row) {
        MainCommon.showCardSkill(cell, id, cardAttr);
        MainCommon.SetSkillEffect(cell, id);
        ui.SetText(cell.skillname, row.name);
        cell.mainType = mainType;
    }
    ui.showInLayout(cell, !!row);
}

/** The special effect of a soul level, as a line of text. */
export function soulLevelLine(typeId: number, level: number): string {
    const row = s_card_soul_attr.Ins.queryBy(typeId, level);
    return row
        ? ui.text(TEXT.attributeAtStars, level, s_effect.Ins.QueryDesc(row.attr_type9), GetEffectVal(row.attr_type9, row.attr_val9))
        : '';
}

export interface SoulLevelEntry {
    card: CardInfo;
    level: number;
}

export function soulLevelsOf(card: CardInfo, top: number): SoulLevelEntry[] {
    return Array.from({ length: top }, (_, i) => ({ card, level: i + 1 }));
}

/** One soul level in the list of all. */
export class AttrList extends BaseItemRenderer<SoulLevelTblSkin, SoulLevelEntry> {
    static skin = 'SoulLevelTblSkin';

    override OnDataChg(): void {
        const { card, level } = this.data;
        ui.SetTextByFlag(this.parts.lab1, soulLevelLine(card.TypeID, level), level <= card.soulLevel, PAPER_COLOR.green, PAPER_COLOR.note);
        MainCommon.SetStarG(this.parts, level, Math.min(level, MainCommon.GOD_STARS));
    }
}
