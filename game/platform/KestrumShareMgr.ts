import { Ins } from '#core';

/** Sharing on the platforms of one brand. @stub platform */
export class KestrumShareMgr {
    static get Ins(): KestrumShareMgr {
        return Ins(KestrumShareMgr);
    }

    /** The player's id on the platform. */
    OpenID: unknown = null;

    init(): void {}
}
