import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Mounts by card and rank. @stub character */
export class mount_info {
    static get Ins(): mount_info {
        return Ins(mount_info);
    }

    Query(_cardType: number, _rank: number): LookRecord | null {
        return null;
    }
}
