import { Ins, UIMgr } from '#core';
import { ui, WND, WndBase } from '#game';
import type { EditSkillDetailSkin } from '#types';

/** The steps of one show, for the editor. */
export class WndSkillShowDetail extends WndBase<EditSkillDetailSkin> {
    static get Ins(): WndSkillShowDetail {
        return Ins(WndSkillShowDetail);
    }
    static wnd = { id: WND.skillShowDetail, skin: 'EditSkillDetailSkin', need_black: true };

    private title = '';
    private steps = '';

    openFor(title: string, steps: string): void {
        this.title = title;
        this.steps = steps;
        UIMgr.Ins.OpenWindow(WND.skillShowDetail);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetText(this.curSkin?.title, this.title);
        ui.SetText(this.curSkin?.steps, this.steps);
    }
}
