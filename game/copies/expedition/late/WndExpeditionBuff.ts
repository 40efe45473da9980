import { Ins, UIMgr } from '#core';
import { MainCommon, s_skill, ui, WND, WndBase } from '#game';
import type { ExpeditionBuffSkin } from '#types';

/** The buff that was chosen for an expedition. */
export class WndExpeditionBuff extends WndBase<ExpeditionBuffSkin> {
    static get Ins(): WndExpeditionBuff {
        return Ins(WndExpeditionBuff);
    }
    static wnd = { id: WND.expeditionBuffTip, skin: 'ExpeditionBuffSkin', need_black: true };

    private skill = 0;

    openFor(skill: number): void {
        this.skill = skill;
        UIMgr.Ins.OpenWindow(WND.expeditionBuffTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skill = s_skill.Ins.Query(this.skill);
        ui.SetImg(this.curSkin?.icon, MainCommon.getSkillRes(this.skill));
        ui.SetText(this.curSkin?.skill_name, skill?.name ?? '');
        ui.SetText(this.curSkin?.skill_explain, ui.getPlainText(skill?.desc ?? ''));
    }
}
