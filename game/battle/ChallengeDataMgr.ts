import { Ins } from '#core';

/** How often the player has challenged each activity. */
export class ChallengeDataMgr {
    static get Ins(): ChallengeDataMgr {
        return Ins(ChallengeDataMgr);
    }

    getChallengeTimes(_activityType: number): number {
        return 0;
    }
}
