import { Ins } from '#core';

/** Rewards for progress along the stages. */
export class MainLineMapActMgr {
    static get Ins(): MainLineMapActMgr {
        return Ins(MainLineMapActMgr);
    }

    /** @stub events */
    getCurActInfo(_taskType: number): {
        group: number;
        order: number;
        normalTaken: number[];
        rechargeTaken: number[];
        hasRecharged: boolean;
        allGetTimestamp: number;
    } | null {
        return null;
    }
}
