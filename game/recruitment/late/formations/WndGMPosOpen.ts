import { Ins, UIEffect, UIMgr } from '#core';
import { BtlPosMgr, NumToChNum, POS_KIND, ui, WND, WndBaseAutoClose } from '#game';
import type { PositionOpenedSkin } from '#types';
import { TEXT } from '#texts';

/** Announces a new position for a god mercenary. */
export class WndGMPosOpen extends WndBaseAutoClose<PositionOpenedSkin> {
    static get Ins(): WndGMPosOpen {
        return Ins(WndGMPosOpen);
    }
    static wnd = { id: WND.positionOpenedNotice, skin: 'PositionOpenedSkin', need_black: true };

    private pos = 0;

    openFor(pos: number): void {
        this.pos = pos;
        UIMgr.Ins.OpenWindow(WND.positionOpenedNotice);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('time', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.new_name, TEXT.godPlaceOpened, NumToChNum(BtlPosMgr.Ins.getIndexByPos(POS_KIND.godMercenary, this.pos)));
        UIEffect.DelSeqAni(this.curSkin?.car1);
        UIEffect.AddEffectFront(this.curSkin?.car1, 'rays');
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetBtnText(this.curSkin?.time, ui.text(TEXT.closesInTapToGoOn, (total - elapsed) / 1000));
    }
}
