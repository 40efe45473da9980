import { Ins, UIMgr } from '#core';
import { DEPTH, HANDBOOK_TAB, MainCommon, SYSTEM, ui, WND, WndBase } from '#game';
import type { HandbooksSkin } from '#types';

/** The frame of the two handbooks. */
export class WndGMHBMain extends WndBase<HandbooksSkin> {
    static get Ins(): WndGMHBMain {
        return Ins(WndGMHBMain);
    }
    static wnd = { id: WND.handbooks, skin: 'HandbooksSkin', zVal: DEPTH.cardBook, need_black: true };

    protected override readonly followsVip = false;
    private actWnd: number = HANDBOOK_TAB.gods;

    OpenFor(tab: number = HANDBOOK_TAB.gods): void {
        this.actWnd = tab;
        UIMgr.Ins.OpenWindow(WND.handbooks);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('shen_jiang', this.OnJumpWnd);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.Openwnd();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.OnCloseTbl();
    }

    private OnJumpWnd(): void {
        this.actWnd = ui.GetSelectionVal(this.curSkin?.shen_jiang);
        this.Openwnd();
    }

    private Openwnd(): void {
        if (!this.curSkin) return;
        if (this.actWnd !== HANDBOOK_TAB.artifacts || !MainCommon.requireSystem(SYSTEM.handbooks)) this.actWnd = HANDBOOK_TAB.gods;
        const page = this.actWnd === HANDBOOK_TAB.gods ? WND.godMercenaryHandbook : WND.artifactHandbook;
        this.OnCloseTbl(page);
        ui.SetSelectionVal(this.curSkin.shen_jiang, this.actWnd);
        UIMgr.Ins.CheckOpen(page, this.curSkin.subWndG);
    }

    private OnCloseTbl(but = 0): void {
        for (const id of [WND.godMercenaryHandbook, WND.artifactHandbook]) if (id !== but) UIMgr.Ins.CloseWindow(id);
    }
}
