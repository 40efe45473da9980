import { Ins } from '#core';

/** The player's guild. */
export class VQGuildMgr {
    static get Ins(): VQGuildMgr { return Ins(VQGuildMgr); }

    GetMyGuildId(): number { return 0; }
    GetMyGuildInfo(): { lev: number; devote: number } | null { return null; }
}
