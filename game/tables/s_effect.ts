import { Ins } from '#core';

/** Names of the attributes. */
export class s_effect {
    static get Ins(): s_effect { return Ins(s_effect); }

    QueryDesc(_type: number): string { return ''; }
}

/** True for attributes that are shown in percent. */
export function IsRateDisplayed(_type: number): boolean { return false; }
