import { Ins } from '#core';
import type { LookRecord } from '#game';

/** Weapons by card and rank, in the hands of each job. @stub character */
export class weapon_info {
    static get Ins(): weapon_info {
        return Ins(weapon_info);
    }

    Query(_cardType: number, _rank: number, _job: number, _sex: number): LookRecord | null {
        return null;
    }
}
