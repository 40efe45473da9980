import { UIMgr } from '#core';
import { WND_SIGN_IN, WndRegister, type ISDKBase } from '#game';

/** No platform: players have accounts of our own. */
export class VQSDKNone implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {
        // The page's loading panel would hide the window.
        globalThis.removeLoading?.();
        UIMgr.Ins.OpenWindow(WND_SIGN_IN);
    }

    ReOpenLoginWnd(): void {
        this.OpenLoginWnd();
    }

    OnAccLoginSuc(): void {
        UIMgr.Ins.CloseWindow(WND_SIGN_IN);
        WndRegister.Ins.DoSetCache();
    }

    Pay(): void {}
}
