import { BUDDY_LIST, GIFT_STATE } from '#game';
import { VQBuddyInfoMgr, type BuddyInfo } from '#late';

type Rule = (it: BuddyInfo) => number;

/** What comes first in all lists. */
const ORDER: Rule[] = [it => Number(it.bOnline), it => Number(!!it.inviteRelation), it => it.i64BattlePower];
/** What comes before that: followers whose gift waits, and suggested players who aren't followed yet. */
const FIRST: Record<number, Rule | undefined> = {
    [BUDDY_LIST.followers]: it => Number(it.u8GiftStatus === GIFT_STATE.waits),
    [BUDDY_LIST.suggested]: it => Number(!VQBuddyInfoMgr.Ins.GetBuddyInfo(BUDDY_LIST.followed, it.uid)),
};

/** The order of players in a list. */
export function SortBuddyPos(a: BuddyInfo, b: BuddyInfo): number {
    for (const rule of [FIRST[a.bType] ?? (() => 0), ...ORDER]) {
        const difference = rule(b) - rule(a);
        if (difference) return difference;
    }
    return 0;
}

/** The order of players when some are to be dropped: the first ones go first. */
export const SortBuddyNeg = (a: BuddyInfo, b: BuddyInfo): number => -SortBuddyPos(a, b);
