import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Formations by card and rank. @stub character */
export class formation_skin_info {
    static get Ins(): formation_skin_info {
        return Ins(formation_skin_info);
    }

    Query(_cardType: number, _rank: number): LookRecord | null {
        return null;
    }
}
