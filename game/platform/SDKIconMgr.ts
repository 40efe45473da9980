import type { Image } from '#engine';
import { Ins, type InBuffer } from '#core';
import { MainCommon } from '#game';

/** Head pictures of the channel's platform. @stub platform */
export class SDKIconMgr {
    static get Ins(): SDKIconMgr {
        return Ins(SDKIconMgr);
    }

    parseSDKLookFaceBySDKUID(_r: InBuffer): void {}
    parseSDKLookFaceByUID(_r: InBuffer): void {}

    onLoginEnd(): void {}

    checkSDKHead(onKnown?: () => void): void {
        onKnown?.();
    }

    setDefSDKHead(): boolean {
        return false;
    }

    SetSDKHeadImg(image: Image, look: number, _player: number): void {
        MainCommon.SetRoleIcon(image, look);
    }
}
