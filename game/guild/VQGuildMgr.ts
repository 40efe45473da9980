import { Ins } from '#core';

/** The player's guild. */
export class VQGuildMgr {
    static get Ins(): VQGuildMgr { return Ins(VQGuildMgr); }

    GetMyGuildId(): number { return 0; }
    /** Says why when there is none that can be used. */
    checkGuildAvailable(_showTip = false): boolean { return false; }
    GetMyGuildInfo(): { lev: number; devote: number } | null { return null; }
}
