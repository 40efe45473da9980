import { TouchEvent } from '#engine';
import { Ins } from '#core';
import {
    askToPay,
    CARD_ATTR,
    GetEffectVal,
    ITEM,
    MainCommon,
    maxSoulLevel,
    PET_TAB,
    PetFlag,
    s_card,
    s_card_soul_attr,
    s_card_soul_cost,
    s_effect,
    s_item_type,
    s_skill,
    s_star_pos,
    showSkillChange,
    showSoulCost,
    soulGain,
    ui,
    VQAttrObserver,
    WND,
    type CardBaseInfo,
    type CardInfo,
} from '#game';
import { WndPetInfo, WndPetPageBase } from '#late';
import type { PetStarPanelSkin, PetStarsSkin } from '#types';
import { TEXT } from '#texts';

/** From this quality on the page offers a preview of the next look. */
const PREVIEW_QUALITY = 6;

export function bindPetStarPanel(panel: PetStarPanelSkin): void {
    for (const cell of [panel.skill_s1, panel.skill_s2]) ui.AddEvt(cell, TouchEvent.TAP, MainCommon.OnSkillTip);
    ui.AddEvt(panel.item, TouchEvent.TAP, e => MainCommon.ShowItemTip(e));
}

/** What a pet's next star costs and gives. */
export function showPetStarPanel(panel: PetStarPanelSkin, card: CardInfo): void {
    const { TypeID, soulLevel, mainType } = card,
        isTop = soulLevel >= maxSoulLevel(card),
        skill = card.GetAttr(CARD_ATTR.mainSkill),
        cost = s_card_soul_cost.Ins.Query(mainType, soulLevel, s_card.Ins.QuerySubType(TypeID));
    showSoulCost(panel, card);
    showSkillChange(panel, card);
    for (const [cell, id] of [
        [panel.skill_s1, skill],
        [panel.skill_s2, skill + 1],
    ] as const) {
        cell.mainType = isTop ? 0 : mainType;
        ui.SetText(cell.skillname, s_skill.Ins.QueryName(id));
    }
    ui.SetTextFlow(panel.Desc, s_skill.Ins.Query(isTop ? skill : skill + 1)?.desc ?? '');
    for (const part of [panel.addtion_chapter, panel.cost_g]) ui.ShowCtrl(part, !isTop);
    ui.SetText(panel.pow0, `+${soulGain(card)}`);
    const { attr_type9: effect = 0, attr_val9: value = 0 } = s_card_soul_attr.Ins.queryBy(TypeID, soulLevel) ?? {};
    ui.SetText(panel.attname0, value ? ui.text(TEXT.petAttributeNow, s_effect.Ins.QueryDesc(effect)) : '');
    ui.SetText(panel.attval0, value ? `+${GetEffectVal(effect, value)}` : '');
    MainCommon.showCost(panel.money_icon, null, ITEM.money, 0);
    ui.SetTextByFlag(panel.money, MainCommon.CostFormate(cost?.money ?? 0), MainCommon.CheckItemNumEx(ITEM.money, cost?.money ?? 0));
}

/** Raises a pet's star. */
export class WndPetStarTbl extends WndPetPageBase<PetStarsSkin> {
    static get Ins(): WndPetStarTbl {
        return Ins(WndPetStarTbl);
    }
    static wnd = { id: WND.petStars, skin: 'PetStarsSkin' };

    OpenFor(petType = 0): void {
        WndPetInfo.Ins.OpenFor(PET_TAB.stars, petType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        bindPetStarPanel(skin.stars);
        this.onPetTap(skin.star_up, () => this.onBreakUp());
        this.onPetTap(skin.bt_yl, card => ui.openFor(WND.nextLookTip, card.TypeID, card));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ITEM.money, this.updBreak);
    }

    override hasDot(pet: CardBaseInfo): boolean {
        return PetFlag.Ins.GetStarFlag(pet.getCard());
    }

    override updBreak(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const needed = s_card_soul_cost.Ins.Query(card.mainType, card.soulLevel, s_card.Ins.QuerySubType(card.TypeID))?.rank ?? 0,
            isTop = card.soulLevel >= maxSoulLevel(card);
        showPetStarPanel(skin.stars, card);
        ui.SetTextByFlag(skin.rank_req, isTop ? '' : ui.text(TEXT.petLevelOfNeeded, card.rank, needed), card.rank >= needed);
        ui.toggleAbleShow(skin.star_up, !isTop && card.rank >= needed);
        ui.ShowCtrl(skin.detail, !isTop);
        ui.ShowCtrl(skin.talent_flag, PetFlag.Ins.GetStarFlag(card));
        ui.showInLayout(
            skin.bt_yl,
            s_card.Ins.QueryQua(card.TypeID) >= PREVIEW_QUALITY && !!s_star_pos.Ins.getNextShow(card.TypeID, card.rank),
        );
    }

    /** The pieces of a god pet are rare enough to ask first. */
    override onBreakMsg(uid: number): void {
        const card = this.getCardInfo()!,
            cards = s_card.Ins,
            { TypeID, mainType } = card;
        if (!cards.isGodPet(TypeID)) return super.onBreakMsg(uid);
        const question = () => {
            const cost = s_card_soul_cost.Ins.Query(mainType, card.soulLevel, cards.QuerySubType(TypeID));
            return cost && card.soulLevel < maxSoulLevel(card)
                ? ui.text(TEXT.askStarUpPet, cost.card_chip, s_item_type.Ins.QueryName(cards.GetBreakCostType(TypeID)))
                : '';
        };
        askToPay(question, () => super.onBreakMsg(uid));
    }

    /** The part `detail`. */
    override opnMerAttrWnd(): void {
        const card = this.getCardInfo();
        if (card) ui.openFor(WND.nextStarTip, card);
    }
}
