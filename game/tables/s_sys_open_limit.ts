/*
 * Reports each system as open, with level 1 and day 1, whatever the id.
 */
import { Ins } from '#core';

/** What opens each system. */
export class s_sys_open_limit {
    static get Ins(): s_sys_open_limit { return Ins(s_sys_open_limit); }

    checkOpen(_id: number, _showTip = false): boolean { return true; }
    getLev(_id: number): number { return 1; }
    getDay(_id: number): number { return 1; }
}
