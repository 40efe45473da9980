import { Ins, type InBuffer } from '#core';

/** Channel accounts of other players. @stub social */
export class VQBuddySdkInfoMgr {
    static get Ins(): VQBuddySdkInfoMgr {
        return Ins(VQBuddySdkInfoMgr);
    }

    GetUserSdkInfo(_player: number): { mSdkUid: string; u32Channel: number; IsEffect(): boolean } | null {
        return null;
    }
    ParseUserSdkInfo(_r: InBuffer): void {}
}
