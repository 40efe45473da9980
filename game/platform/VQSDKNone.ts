import { UIMgr } from '#core';
import { ReOpenSDKLoginWnd, WND, WndRegister, type ISDKBase } from '#game';

/** The game server no longer knows the login. */
const ACT_LOGIN = 9;

/** No platform: players have accounts of our own. */
export class VQSDKNone implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {
        // The page's loading panel would hide the window, and on some channels nobody else takes it away.
        globalThis.removeLoading?.();
        UIMgr.Ins.OpenWindow(WND.accountSignIn);
    }

    ReOpenLoginWnd(): void {
        this.OpenLoginWnd();
    }

    OnAccLoginSuc(): void {
        UIMgr.Ins.CloseWindow(WND.accountSignIn);
        WndRegister.Ins.DoSetCache();
    }

    TakeAction(id: number): boolean {
        if (id !== ACT_LOGIN) return false;
        ReOpenSDKLoginWnd();
        return true;
    }

    Pay(): void {}
}
