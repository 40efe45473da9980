import { ChallengeData, ChallengeDataList, MsgML } from '#game';
import { body, type Connection } from '../Connection';
import { roleState } from '../state';

/** Battles fought, by activity type. */
const challenges = roleState('challenges', (): Record<number, number> => ({}));

export function sendChallenges(c: Connection, types = Object.keys(challenges(c)).map(Number)): void {
    const counts = types.map(actType => ChallengeData.of({ actType, challengeTimes: challenges(c)[actType] }));
    c.send(
        MsgML,
        36,
        body(w => ChallengeDataList.write(w, counts)),
    );
}

export function countChallenge(c: Connection, type: number): void {
    challenges(c)[type] = (challenges(c)[type] ?? 0) + 1;
    sendChallenges(c, [type]);
}
