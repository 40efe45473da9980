import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Talismans by card and rank. @stub character */
export class talisman_info {
    static get Ins(): talisman_info {
        return Ins(talisman_info);
    }

    Query(_cardType: number, _rank: number): LookRecord | null {
        return null;
    }
    /** Whether it has words for a scene. */
    canSpk(_cardType: number, _rank: number, _scene: number): boolean {
        return false;
    }
}
