import { UIMgr } from '#core';
import { DynFlag, OK_ONLY, SDKProxy, WND, WndConfirm, ui } from '#game';

/** Tells of a failed login above the start screen. The page's loading panel would hide the dialog. */
export function showLoginFailure(textId: number, onOk?: () => void, ...values: number[]): void {
    globalThis.removeLoading?.();
    SDKProxy.Ins.endLogin();
    if (!DynFlag.IsLogined) UIMgr.Ins.CheckOpen(WND.startScreen);
    WndConfirm.Ins.openFor(ui.text(textId, ...values), OK_ONLY, null, onOk);
}
