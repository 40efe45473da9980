import { UIMgr } from '#core';
import { Config, PLATFORM_ACTION, PLATFORM_DATA, ReOpenSDKLoginWnd, SDK_CHANNEL, WND, WndRegister, type ISDKBase } from '#game';

const DEFAULT_AVATAR = 'resource/loading/res/avatar.png';

/** No platform: players have accounts of our own. */
export class VQSDKNone implements ISDKBase {
    private readonly data = new Map<number, unknown>([[PLATFORM_DATA.avatar, DEFAULT_AVATAR]]);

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
        // These data belong to the last account.
        for (const id of [PLATFORM_DATA.certified, PLATFORM_DATA.certificationAwardAsked]) this.data.delete(id);
        UIMgr.Ins.CloseWindow(WND.accountSignIn);
        WndRegister.Ins.DoSetCache();
    }

    Logout(): void {
        ReOpenSDKLoginWnd();
    }

    GetData(id: number): unknown {
        return this.data.get(id) ?? null;
    }

    SetData(id: number, value: unknown): void {
        this.data.set(id, value);
    }

    TakeAction(id: number, arg: { cb?: (answer: object) => void } | null): boolean {
        // On the developers' channel everybody passes the certification.
        if (id === PLATFORM_ACTION.certify && Config.CUR_SDK_TYPE === SDK_CHANNEL.trial) arg?.cb?.({ error: 0 });
        if (id !== PLATFORM_ACTION.loginAgain) return false;
        ReOpenSDKLoginWnd();
        return true;
    }

    Pay(): void {}
}
