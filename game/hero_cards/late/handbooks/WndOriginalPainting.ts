import { TouchEvent, type Component } from '#engine';
import { Ins, UIEffect, UIMgr } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    GodMerMgr,
    MainCommon,
    s_card,
    s_card_sound,
    showSkillCell,
    ui,
    WND,
    WndBase,
    type CardInfo,
    type s_card_item,
} from '#game';
import type { CardPaintingSkin, SkillSkin } from '#types';

/** The basic attack and the first three skills that a type is born with, or as an owned card has them. Taps open their tips. */
export function showBornSkills(
    skin: Record<'skill_pu_gong' | 'skill_1' | 'skill_2' | 'skill_3', Component & SkillSkin>,
    type: s_card_item,
    card?: CardInfo | null,
): void {
    [skin.skill_pu_gong, skin.skill_1, skin.skill_2, skin.skill_3].forEach((cell, i) => {
        const id = card ? card.GetAttr(CARD_ATTR.mainSkill + i) : i ? type.GetSkill(i) : type.default_skill,
            isUnlearned = !!card && i > 0 && id > 0 && id % 100 === 0;
        showSkillCell(cell, isUnlearned ? GodMerMgr.Ins.getSkill3(type.id) : id, CARD_KIND.godMercenary, CARD_ATTR.mainSkill + i);
        ui.AddEvt(cell, TouchEvent.TAP, MainCommon.OnSkillTip);
    });
}

/** A card's painting with its quote. A card without a painting shows its figure. */
export class WndOriginalPainting extends WndBase<CardPaintingSkin> {
    static get Ins(): WndOriginalPainting {
        return Ins(WndOriginalPainting);
    }
    static wnd = { id: WND.cardPainting, skin: 'CardPaintingSkin', zVal: DEPTH.painting, need_black: true };

    private cardType = 0;

    OpenFor(cardType = 0): void {
        this.cardType = cardType;
        UIMgr.Ins.OpenWindow(WND.cardPainting);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            type = s_card.Ins.Query(this.cardType);
        if (!skin || !type) return;
        const row = s_card_sound.Ins.Query(type.id),
            painting = row && row.img !== '0' ? row.img : '';
        ui.SetText(skin.myname, type.name);
        ui.SetImg(skin.original_painting, painting);
        ui.SetImg(skin.name_img, row?.name_img ?? '');
        ui.SetText(skin.txt, row?.txt ?? type.desc);
        if (painting) UIEffect.DelSeqAni(skin.body);
        else MainCommon.SetMerBody(skin.body, type.id);
        showBornSkills(skin, type);
    }
}
