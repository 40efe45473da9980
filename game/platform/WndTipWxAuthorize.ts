import { Ins, Observer, UIMgr } from '#core';
import { DEPTH, EVT_PLATFORM_AVATAR, ui, WND, WndConfirmBase } from '#game';
import { TEXT } from '#texts';

/** Shows while a mini-game host asks for the player's permission. It has one text, and so no queue. */
export class WndTipWxAuthorize extends WndConfirmBase {
    static get Ins(): WndTipWxAuthorize {
        return Ins(WndTipWxAuthorize);
    }
    static wnd = { id: WND.authorisationPrompt, skin: 'ConfirmSkin', zVal: DEPTH.confirm, need_black: true };

    protected override readonly wndID = WND.authorisationPrompt;
    override readonly outlivesLogin = true;

    constructor() {
        super();
        // The answer may come before the window is made.
        Observer.addEventListener(EVT_PLATFORM_AVATAR, this.onAnswered, this);
    }

    override openFor(): void {
        UIMgr.Ins.OpenWindow(this.wndID);
    }

    override OnInit(): void {
        super.OnInit();
        console.log('打开授权提示');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetTextFlow(this.curSkin?.Txt_info, ui.text(TEXT.avatarPermission));
        ui.SetBtnText(this.curSkin?.Btn_Yes2, ui.text(TEXT.understood));
    }

    private onAnswered(): void {
        console.log('关闭授权提示');
        UIMgr.Ins.CloseWindow(this.wndID);
    }
}
