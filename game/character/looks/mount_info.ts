import { Ins } from '#core';
import { RankedLookInfo } from '#game';

/** Mounts by card and rank. */
export class mount_info extends RankedLookInfo {
    static get Ins(): mount_info {
        return Ins(mount_info);
    }
}
