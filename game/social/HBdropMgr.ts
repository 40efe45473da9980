import { Ins } from '#core';
import type { Gains } from '#game';

/** Falling red envelopes. @stub social */
export class HBdropMgr {
    static get Ins(): HBdropMgr {
        return Ins(HBdropMgr);
    }

    /** @stub social */
    getHBNum(): number {
        return 0;
    }

    /** @stub social */
    setHBNum(_count: number): void {}

    /** @stub social */
    parseOpenHBData(_gains: Gains): void {}
}
