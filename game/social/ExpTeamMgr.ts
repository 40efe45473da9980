import { Ins } from '#core';
import type { Gains } from '#game';

/** The experience team. @stub social */
export class ExpTeamMgr {
    static get Ins(): ExpTeamMgr {
        return Ins(ExpTeamMgr);
    }

    getSpdUpTimes(_rank: number): number {
        return 0;
    }

    /** @stub social */
    begAward(): void {}

    /** @stub social */
    endAward(_gains: Gains): void {}

    /** @stub social */
    isOpen(_showTip = false): boolean {
        return false;
    }

    /** @stub social */
    hasTeam(): boolean {
        return false;
    }

    /** @stub social */
    getTeammates(): { uid: number; lev: number; look_face: number; job_quality: number }[] {
        return [];
    }

    /** The team with the player himself. @stub social */
    getTeamMembers(_bySlot = false, _all = false): { uid: number; name: string; lev: number; look_face: number; job_quality: number }[] {
        return [];
    }

    /** @param kind 1 invites with a gift @stub social */
    reqInvite(_player: number, _kind = 0): void {}

    /** @stub social */
    openEntry(): void {}

    /** Joins the team of a player who has invited this one. @stub social */
    acceptFrom(_leader: number): void {}

    /** Joins by an invitation to everybody. @stub social */
    reqAcceptGlobalInvite(_invitation: number): void {}

    /** @stub social */
    hasSpdUpTimes(): boolean {
        return false;
    }

    /** What the team adds to idle gains, in hundredths of a percent. @stub social */
    getAddition(): number {
        return 0;
    }
}
