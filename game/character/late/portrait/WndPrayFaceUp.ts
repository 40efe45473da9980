import { Ins, UIEffect, UIMgr } from '#core';
import { CARD_KIND, MainCommon, s_card, ui, WND, WndBaseAutoClose } from '#game';
import type { NewFaceSkin } from '#types';
import { TEXT } from '#texts';

/** Shows a face that was just gained. */
export class WndPrayFaceUp extends WndBaseAutoClose<NewFaceSkin> {
    static get Ins(): WndPrayFaceUp {
        return Ins(WndPrayFaceUp);
    }
    static wnd = { id: WND.newFaceShow, skin: 'NewFaceSkin', need_black: true };

    private face = 0;

    OpenFor(typeId: number): void {
        if (s_card.Ins.getHeroType(typeId) !== CARD_KIND.face) return;
        this.face = typeId;
        UIMgr.Ins.OpenWindow(WND.newFaceShow);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        UIEffect.AddEffectFront(this.curSkin?.whirl, 'rays');
        MainCommon.SetFaceItem(this.curSkin, this.face);
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetBtnText(this.curSkin?.close, ui.text(TEXT.prayerResultClosesIn, (total - elapsed) / 1000));
    }
}
