import { classNameOf } from '#engine';
import { Ins, UIMgr } from '#core';
import { DEPTH, FORM_TYPE, ui, WND } from '#game';
import { WndSingleBattlePosBase } from '#late';
import type { PetChallengeFormationSkin } from '#types';
import { TEXT } from '#texts';

/** The team that hunts bosses. */
export class WndHuntFormation extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndHuntFormation {
        return Ins(WndHuntFormation);
    }
    static wnd = { id: WND.huntFormation, skin: 'PetChallengeFormationSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM_TYPE.huntBoss;

    openFor(formType: number = FORM_TYPE.huntBoss): void {
        this.formType = formType;
        UIMgr.Ins.OpenWindow(WND.huntFormation);
    }

    override OnCreateWindow(): void {
        const { curSkin: skin } = this;
        if (skin) skin.frame.title = ui.text(TEXT.huntFormation);
        for (const tab of [skin?.bth_zs, skin?.bth_cw]) ui.SetRbtGroup(tab, classNameOf(this));
        super.OnCreateWindow();
    }
}
