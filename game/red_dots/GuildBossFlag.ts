import { Ins } from '#core';

/** Red dot of the guild's boss. @stub guild */
export class GuildBossFlag {
    static get Ins(): GuildBossFlag {
        return Ins(GuildBossFlag);
    }

    Get(): boolean {
        return false;
    }
}
