import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    CARD_ATTR,
    comprehensionCost,
    DEPTH,
    EVT_CARD_SKILL_BOUGHT,
    FLAG,
    Flag,
    MainCommon,
    s_skill,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    ui,
    WND,
    type CardInfo,
    type SkillInfo,
} from '#game';
import { openPetRules, PetSkillCell, petSkillsIn, skillGridLayout, WndPetCardBase } from '#late';
import type { PetComprehendSkin } from '#types';
import { TEXT } from '#texts';

/** A pet's skills that can be raised, and the price of the next level. */
export class WndPetComprehend extends WndPetCardBase<PetComprehendSkin> {
    static get Ins(): WndPetComprehend {
        return Ins(WndPetComprehend);
    }
    static wnd = { id: WND.petComprehension, skin: 'PetComprehendSkin', zVal: DEPTH.petWindow, need_black: true };

    OpenFor(card: CardInfo): void {
        this.cardInfo = card;
        UIMgr.Ins.OpenWindow(WND.petComprehension);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.skill_order, [], PetComprehendTbl, skillGridLayout(6, 8));
        this.AddEvt('rule', () => openPetRules(TEXT.comprehendSkillsRulesTitle, TEXT.comprehendSkillsRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_SKILL_BOUGHT, this.OnUpdateUI);
        this.listenFlag(FLAG.petSkill, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, cardInfo: card } = this;
        if (!skin || !card) return;
        const { cost_type, cost_num } = comprehensionCost(card);
        ui.SetListData(skin.skill_order, petSkillsIn(card, CARD_ATTR.firstSkill, SEAL_STONE_SKILL_GET_MAX_NUM));
        ui.SetText(skin.lv, card.GetAttr(CARD_ATTR.comprehension));
        MainCommon.showCost(skin.cost_item, skin.cost, cost_type, cost_num);
    }
}

class PetComprehendTbl extends PetSkillCell<SkillInfo> {
    override OnDataChg(): void {
        const { skillId, cardType, cardAttr } = this.data;
        this.showSkill(cardType, skillId);
        for (const part of [this.parts.jian, this.parts.not_open]) ui.ShowCtrl(part, false);
        ui.ShowCtrl(this.parts.max, s_skill.Ins.IsSkillMax(skillId));
        const canRise = !!Flag.Get(FLAG.petSkill, cardType, cardAttr);
        ui.ShowCtrl(this.parts.lev_up, canRise);
        UIEffect.DelSeqAni(this.parts.skill.ani);
        if (canRise) UIEffect.AddEffectFront(this.parts.skill.ani, 'ui_up');
    }

    protected onTap(): void {
        ui.openFor(WND.cardSkillUpgrade, this.data.skillId, this.data.idCard, this.data.cardType, true);
    }
}
