import { Ins } from '#core';

/** What the player knows of his guild. */
export interface MyGuild {
    id: number;
    guildName: string;
    lev: number;
    devote: number;
    /** The most members that it had today. */
    todayMaxMemberNum?: number;
    /** How many of today's activity boxes he has claimed. */
    u8ActiveGiftProgress?: number;
    /** The next change of its name costs nothing. */
    bFreeNameFlag: boolean;
}

/** The player's guild. @stub guild */
export class VQGuildMgr {
    static get Ins(): VQGuildMgr {
        return Ins(VQGuildMgr);
    }

    GetMyGuildId(): number {
        return 0;
    }
    /** Says why when there is none that can be used. */
    checkGuildAvailable(_showTip = false): boolean {
        return false;
    }
    /** The player's guild activity of today. */
    getDailyActive(): number {
        return 0;
    }
    GetMyGuildInfo(): MyGuild | null {
        return null;
    }
}
