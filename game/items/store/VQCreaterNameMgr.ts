import { Ins, Observer } from '#core';
import { EVT_CREATOR_NAMES, EVT_RELOGIN } from '#game';

/** The players who made pieces of red equipment. */
export class VQCreaterNameMgr {
    static get Ins(): VQCreaterNameMgr {
        return Ins(VQCreaterNameMgr);
    }

    private readonly records = new Map<number, { createrName: string }>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.records.clear());
    }

    SetCName(uid: number, createrName: string): void {
        this.records.set(uid, { createrName });
        Observer.dispatchEvent(EVT_CREATOR_NAMES);
    }

    /** Nothing until the server has told it. */
    GetCNameInfo(uid: number): { createrName: string } | undefined {
        return this.records.get(uid);
    }
}
