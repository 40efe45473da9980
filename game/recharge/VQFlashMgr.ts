import { Ins } from '#core';

/** The flash sale, whose offers follow each other. @stub recharge */
export class VQFlashMgr {
    static get Ins(): VQFlashMgr {
        return Ins(VQFlashMgr);
    }

    /** The first offer. */
    readonly getFlashInfo: object | null = null;
    readonly isOpen: boolean = false;
    readonly curOrder: number = 0;
}
