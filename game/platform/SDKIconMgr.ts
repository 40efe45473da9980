import { Ins, type InBuffer } from '#core';

/** Head pictures of the channel's platform. @stub platform */
export class SDKIconMgr {
    static get Ins(): SDKIconMgr {
        return Ins(SDKIconMgr);
    }

    parseSDKLookFaceBySDKUID(_r: InBuffer): void {}
    parseSDKLookFaceByUID(_r: InBuffer): void {}

    onLoginEnd(): void {}
}
