import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Wings by card and rank. @stub character */
export class wing_info {
    static get Ins(): wing_info {
        return Ins(wing_info);
    }

    Query(_cardType: number, _rank: number): LookRecord | null {
        return null;
    }
}
