import { Ins, UIMgr } from '#core';
import { DEPTH, s_skill, s_skill_sign, setSkinSkill, ui, WND, WndBase } from '#game';
import type { SkinSkillCardSkin, SkinSkillTipSkin } from '#types';
import { TEXT } from '#texts';

function showSkill(card: SkinSkillCardSkin, skillId: number): void {
    const skill = s_skill.Ins.Query(skillId);
    setSkinSkill(card.skill, card.sName, skillId);
    ui.SetStr(card.slevel, TEXT.lookSkillLevel, skill?.lev ?? 0);
    ui.SetText(card.skill_type, s_skill_sign.Ins.GetSkillType(skillId));
    ui.SetTextFlow(card.Desc, skill?.desc ?? '');
}

/** The skin skill in a slot above the one that the player picked; takes it, swaps them or takes it off. */
export class WndSkinSkillTip extends WndBase<SkinSkillTipSkin> {
    static get Ins(): WndSkinSkillTip {
        return Ins(WndSkinSkillTip);
    }
    static wnd = { id: WND.skinSkillCompare, skin: 'SkinSkillTipSkin', zVal: DEPTH.formationPopUp, need_black: true };

    private newSkillID = 0;
    private currSkillID = 0;
    private callback?: (skill: number) => void;

    openFor(_formType: number, newSkillID: number, currSkillID: number, callback?: (skill: number) => void): void {
        this.newSkillID = newSkillID;
        this.currSkillID = currSkillID;
        this.callback = callback;
        UIMgr.Ins.OpenWindow(WND.skinSkillCompare);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('button_tihuan', () => {
            const confirm = this.callback;
            this.callback = undefined;
            this.SimpleClose();
            confirm?.(this.newSkillID);
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, newSkillID: picked, currSkillID: current } = this;
        if (!skin) return;
        ui.showInLayout(skin.now_skill_g, !!current);
        ui.showInLayout(skin.chosse_skill_g, picked !== current);
        if (current) showSkill(skin.now, current);
        if (picked !== current) showSkill(skin.picked, picked);
        ui.SetBtnText(
            skin.button_tihuan,
            ui.text(!current ? TEXT.carryLookSkill : picked === current ? TEXT.dropLookSkill : TEXT.replaceLookSkill),
        );
    }
}
