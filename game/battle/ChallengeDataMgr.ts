import { Ins, MsgRecord, Observer, i32, many, rec, u32, u8, type InBuffer } from '#core';
import { EVT_CHALLENGE_COUNTS, EVT_RELOGIN } from '#game';

export class ChallengeData extends MsgRecord({ actType: u32, challengeTimes: i32 }) {}
export const ChallengeDataList = many(u8, rec(ChallengeData));

/** How often the player has challenged each activity. */
export class ChallengeDataMgr {
    static get Ins(): ChallengeDataMgr {
        return Ins(ChallengeDataMgr);
    }

    private readonly counts = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.counts.clear());
    }

    onChallengeDataList(r: InBuffer): void {
        for (const { actType, challengeTimes } of ChallengeDataList.read(r)) this.counts.set(actType, challengeTimes);
        Observer.dispatchEvent(EVT_CHALLENGE_COUNTS);
    }

    getChallengeTimes(activityType: number): number {
        return this.counts.get(activityType) ?? 0;
    }
}
