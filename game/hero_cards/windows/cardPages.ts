// The pages of a card's window that only show it: its skills, its next soul level, its activation.
import type { Component, DisplayObject, Group, Label } from '#engine';
import { UIEffect } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    HasOpenSkill,
    MainCommon,
    maxSoulLevel,
    rankCeiling,
    s_card,
    s_card_soul_cost,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    ui,
    VQComAttrMgr,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';

type SkillCell = Component & Partial<MainCommon.SkillParts>;
type ItemCell = Component & Partial<MainCommon.ItemParts>;

/** With the cells `show_talent1` ... of a preview, and `skill1` ... of an owned card. */
export interface CardSkillParts
    extends
        Record<'skill1' | 'open_skill' | 'show_skill1' | 'show_open_skill', SkillCell>,
        Record<'open_skill_g2' | 'skill_type' | 'show_skill_g', DisplayObject> {}

export interface SkillChangeParts
    extends
        Record<'skill_s1' | 'skill_s2' | 'open_skill_s1' | 'open_skill_s2', SkillCell>,
        Record<'to_img' | 'open_skill_to_img' | 'open_skill_g', DisplayObject> {}

export interface SoulCostParts extends Record<'need_item' | 'neednum' | 'own_num' | 'addtion' | 'upstar_word', Label> {
    item: ItemCell;
}

export interface ActivationParts
    extends
        Record<'need_name' | 'need_num' | 'activate_cost' | 'go_desc', Label>,
        Record<'activate_red' | 'activate' | 'gowhere', DisplayObject> {
    card_need: ItemCell;
    ani_jh: Group;
}

const NEXT_SOUL_COLOR = 0x0bdd00;

/** Lets the tip of a cell know where its skill belongs. */
function keepSkill(cell: SkillCell | undefined, card: CardInfo, cardattr: number): void {
    if (cell) {
        cell.skill_id = card.GetAttr(cardattr);
        cell.cardattr = cardattr;
        cell.mainType = card.mainType;
    }
}

export function showCardSkills(parts: Partial<CardSkillParts>, card: CardInfo): void {
    const isPreview = !card.ID && card.mainType === CARD_KIND.mercenary,
        hasOpenSkill = HasOpenSkill(card.TypeID);
    ui.ShowCtrl(parts.show_skill_g, isPreview);
    ui.ShowCtrl(parts.skill_type, !isPreview);
    ui.ShowCtrl(parts.open_skill_g2, !isPreview && hasOpenSkill);
    if (!isPreview) {
        MainCommon.ShowSkill(parts, card);
        if (hasOpenSkill) MainCommon.showCardSkill(parts.open_skill, card.GetGodSkill(), CARD_ATTR.godSkill);
        return;
    }
    ui.ShowCtrl(parts.skill1, false);
    MainCommon.PreShowSkill(parts.show_skill1, card.GetAttr(CARD_ATTR.mainSkill));
    keepSkill(parts.show_skill1, card, CARD_ATTR.mainSkill);
    MainCommon.PreShowSkill(parts.show_open_skill, hasOpenSkill ? card.GetGodSkill() : 0);
    for (let n = 1; n <= SEAL_STONE_SKILL_GET_MAX_NUM; n++) {
        const cell: SkillCell | undefined = ui.getCtrl(parts, `show_talent${n}`);
        MainCommon.PreShowSkillTalentInfo(cell, card.GetAttr(CARD_ATTR.mainSkill + n));
        keepSkill(cell, card, CARD_ATTR.mainSkill + n);
        ui.SetImg(cell?.lev, MainCommon.getPetSkillBg(2));
    }
}

/** The skills that rise with the soul level, as they are and as they will be. */
export function showSkillChange(parts: Partial<SkillChangeParts>, card: CardInfo): void {
    const rises = card.soulLevel < maxSoulLevel(card),
        hasOpenSkill = HasOpenSkill(card.TypeID);
    const show = (attr: number, skill: number, now?: SkillCell, arrow?: DisplayObject, next?: SkillCell) => {
        MainCommon.showCardSkill(now, skill, attr);
        MainCommon.showCardSkill(next, skill && skill + 1, attr);
        ui.ShowCtrl(next, rises);
        ui.ShowCtrl(arrow, rises);
    };
    const mainSkill = card.mainType === CARD_KIND.mercenary ? card.GetAttr(CARD_ATTR.mainSkill) : 0;
    show(CARD_ATTR.mainSkill, mainSkill, parts.skill_s1, parts.to_img, parts.skill_s2);
    ui.ShowCtrl(parts.open_skill_g, hasOpenSkill);
    if (hasOpenSkill) show(CARD_ATTR.godSkill, card.GetGodSkill(), parts.open_skill_s1, parts.open_skill_to_img, parts.open_skill_s2);
}

export function showSoulCost(parts: Partial<SoulCostParts>, card: CardInfo): void {
    const { mainType, TypeID, soulLevel } = card,
        cards = s_card.Ins,
        row = s_card_soul_cost.Ins.Query(mainType, soulLevel, cards.QuerySubType(TypeID)),
        chip = cards.GetBreakCostType(TypeID);
    if (!row || !chip) return;
    const owned = VQComAttrMgr.Ins.QueryAmount(chip),
        raisesLimit = rankCeiling(card, soulLevel + 1) > rankCeiling(card);
    MainCommon.SetItemName(parts.need_item, chip);
    MainCommon.SetItemNum(parts.neednum, chip, row.card_chip);
    ui.SetTextByFlag(parts.own_num, owned, owned >= row.card_chip);
    ui.SetTextFlow(
        parts.addtion,
        soulLevel >= maxSoulLevel(card)
            ? ui.text(TEXT.cardStarsFull)
            : ui.text(raisesLimit ? TEXT.nextStarBenefits : TEXT.nextStarAttributes, NEXT_SOUL_COLOR, soulLevel + 1),
    );
    MainCommon.SetItemById(parts.item, chip);
    ui.SetStr(parts.upstar_word, TEXT.starUpRaisesLevelLimit, cards.GetTypeDesc(mainType));
}

/** What activates a card type, and where that is to be had. */
export function showActivation(parts: Partial<ActivationParts>, typeId: number): void {
    const type = s_card.Ins.Query(typeId);
    if (!type) return;
    const item = type.activate_item,
        owned = item ? VQComAttrMgr.Ins.QueryAmount(item) : 0,
        needed = type.activate_num || 1,
        isEnough = owned >= needed;
    MainCommon.SetItemNameFull(parts.need_name, item);
    ui.SetTextByFlag(parts.need_num, item ? `(${owned}/${needed})` : '', isEnough);
    MainCommon.SetItemByIdEff(parts.card_need, item);
    ui.SetStr(parts.activate_cost, TEXT.cardActivationNeeds, s_card.Ins.GetTypeDesc(type.mainType));
    ui.SetText(parts.go_desc, type.go_desc);
    for (const part of [parts.activate, parts.activate_red]) ui.ShowCtrl(part, isEnough);
    for (const part of [parts.gowhere, parts.go_desc]) ui.ShowCtrl(part, !isEnough);
    UIEffect.DelSeqAni(parts.ani_jh);
    if (isEnough) UIEffect.AddEffectFront(parts.ani_jh, 'ui_jihuo');
}
