import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Titles by card. @stub character */
export class title_skin_info {
    static get Ins(): title_skin_info {
        return Ins(title_skin_info);
    }

    Query(_cardType: number): LookRecord | null {
        return null;
    }
}
