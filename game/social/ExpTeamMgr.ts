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
}
