import { Ins, UIMgr } from '#core';
import { battleScreenWindow, s_sj_element_skill, s_skill, ui, WND, WndSideSkillBase } from '#game';
import type { GodBattleSpeakSkin } from '#types';

/** The banner of a side's element skill. */
export class WndGodBattleSpeak extends WndSideSkillBase<GodBattleSpeakSkin> {
    static get Ins(): WndGodBattleSpeak {
        return Ins(WndGodBattleSpeak);
    }
    static wnd = { id: WND.elementSkillBanner, skin: 'GodBattleSpeakSkin', ...battleScreenWindow };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.elementSkillBanner);
    }

    protected showBanner(skillId: number, side: 1 | 2): boolean {
        const skin = this.curSkin!,
            row = s_sj_element_skill.Ins.QueryBySkill(skillId);
        ui.ShowCtrl(skin[`info_g${side}`], true);
        ui.SetImg(skin[`k_${side}`], row ? `wdw_35_${row.ele_type}_png` : '');
        ui.SetImg(skin[`kuang_${side}`], row ? `vxbg1862_${row.num}_png` : '');
        ui.SetText(skin[`hh_title${side}`], s_skill.Ins.QueryName(skillId));
        ui.PlayTweenG(skin[`g${side}`]);
        return true;
    }

    protected hideBanners(): void {
        for (const part of [this.curSkin?.info_g1, this.curSkin?.info_g2]) ui.ShowCtrl(part, false);
    }
}
