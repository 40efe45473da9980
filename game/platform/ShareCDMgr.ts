import { Ins } from '#core';

/** When the player may share again. @stub platform */
export class ShareCDMgr {
    static get Ins(): ShareCDMgr {
        return Ins(ShareCDMgr);
    }

    OnLoginSuc(): void {}
}
