import { Ins } from '#core';

/** Whether the player has proved who he is. @stub platform */
export class CertificationMgr {
    static get Ins(): CertificationMgr {
        return Ins(CertificationMgr);
    }

    /** Takes the award that waits since then. */
    ProcessAward(): void {}

    /** @stub platform */
    isShow(): boolean {
        return false;
    }
}
