import type { ISDKBase } from '#game';

/** The native app around the page. @stub platform */
export class SDKAppBase implements ISDKBase {
    Init(): boolean {
        return true;
    }

    OpenLoginWnd(): void {}
    ReOpenLoginWnd(): void {}
    Pay(): void {}
}
