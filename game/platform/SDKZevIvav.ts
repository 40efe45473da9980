import { UIMgr } from '#core';
import { WND_SIGN_IN, type ISDKBase } from '#game';

/** The build that a store's reviewers see: they sign in with an account of our own. */
export class SDKZevIvav implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {
        // On this channel the page's loading panel stays until somebody takes it away.
        globalThis.removeLoading?.();
        UIMgr.Ins.OpenWindow(WND_SIGN_IN);
    }

    ReOpenLoginWnd(): void {
        this.OpenLoginWnd();
    }

    Pay(): void {}
}
