import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    DEPTH,
    EXT_SKILL_NUM_MAX,
    s_skill_box_buy,
    showCardStage,
    TALENT_SKILL_NUM_MAX,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import { GetEffectStr, s_skill_effect_display, s_skill_type_display } from '#late';
import type { SkillEffectsSkin, SkillEffectTblSkin } from '#types';

const EFFECTS_PER_SKILL = 6;

/** What the learned skills of a god mercenary give together. */
export class WndGMAttr extends WndBase<SkillEffectsSkin> {
    static get Ins(): WndGMAttr {
        return Ins(WndGMAttr);
    }
    static wnd = { id: WND.learnedSkillAttributes, skin: 'SkillEffectsSkin', zVal: DEPTH.cardPage, need_black: true };

    private cardType = 0;

    OpenFor(cardType: number): void {
        this.cardType = cardType;
        if (VQCardInfoMgr.Ins.isActivated(cardType)) UIMgr.Ins.OpenWindow(WND.learnedSkillAttributes);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.effect_list, [], GMAttrTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.cardType);
        if (!skin || !card) return;
        const sums: Record<number, number> = {};
        for (const skill of this.getArr(card))
            for (let i = 0; i < EFFECTS_PER_SKILL; i++) {
                const effect = s_skill_effect_display.Ins.Query(skill)?.getAttr(i);
                if (effect) sums[effect.type] = (sums[effect.type] ?? 0) + effect.values;
            }
        const rows = Object.entries(sums).map(([type, values]) => ({ type: Number(type), values }));
        showCardStage(skin.stand, card);
        ui.SetListData(skin.effect_list, rows, this.cardType);
        ui.ShowCtrl(skin.empty, !rows.length);
    }

    /** The skills in force: a run of boxes counts up to the first skill whose box the rank hasn't opened. */
    getArr(card: CardInfo): number[] {
        const inBoxes = (first: number, count: number) => {
            const skills: number[] = [];
            for (let attr = first; attr < first + count; attr++) {
                if (card.GetAttr(attr) % 10 === 0) continue;
                if (card.rank < (s_skill_box_buy.Ins.getRankLevByAttrType(card.mainType, attr) ?? 0)) break;
                skills.push(card.GetAttr(attr));
            }
            return skills;
        };
        return [
            ...inBoxes(CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX),
            ...card.getAmuletSkills(),
            ...inBoxes(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX),
        ];
    }
}

class GMAttrTbl extends BaseItemRenderer<SkillEffectTblSkin, { type: number; values: number }> {
    static skin = 'SkillEffectTblSkin';

    override OnDataChg(): void {
        ui.SetImg(this.parts.att_pic, s_skill_type_display.Ins.QueryImg(this.data.type) ?? '');
        ui.SetText(this.parts.att_num, GetEffectStr(this.data.type, this.data.values));
    }
}
