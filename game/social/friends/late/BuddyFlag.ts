import { Ins } from '#core';
import { BUDDY_LIST, EVT_BUDDY_COUNTERS, EVT_BUDDY_LIST, FLAG, FlagBase, GET_PRESENT_MAX, GIFT_STATE, type FlagTriggers } from '#game';
import { VQBuddyInfoMgr } from '#late';

/** Keys of the friends' dot. */
export const BUDDY_DOT = { gift: 1 } as const;

/** A friend's gift can be received. */
export class BuddyFlag extends FlagBase {
    static get Ins(): BuddyFlag {
        return Ins(BuddyFlag);
    }

    override flagID = FLAG.buddy;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_BUDDY_LIST, EVT_BUDDY_COUNTERS] };
    }

    override UpdateOp(): void {
        const { Ins } = VQBuddyInfoMgr,
            waits = Ins.GetBuddyInfoArr(BUDDY_LIST.followers).some(it => it.u8GiftStatus === GIFT_STATE.waits);
        this.Set(waits && Ins.GetBuddyCfgInfo().u8RcvNum < GET_PRESENT_MAX, BUDDY_DOT.gift);
    }
}
