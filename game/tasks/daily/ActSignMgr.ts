import { Ins, Observer } from '#core';
import { EVT_RELOGIN, EVT_SIGN_IN, Flag, FLAG } from '#game';

const has = (bits: number, slot: number) => !!(bits & (1 << (slot - 1)));

/** Today's three sign-in slots. */
export class ActSignMgr {
    static get Ins(): ActSignMgr {
        return Ins(ActSignMgr);
    }

    /** What each slot gives. */
    GiftId = 0;
    private open = 0;
    private taken = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.GiftId = this.open = this.taken = 0), this);
    }

    setState(giftId: number, open: number, taken: number): void {
        this.GiftId = giftId;
        this.open = open;
        this.taken = taken;
        Observer.dispatchEvent(EVT_SIGN_IN);
        Flag.NotifyUpdate(FLAG.actSign);
    }

    CanGet(slot: number): boolean {
        return has(this.open, slot) && !this.HasGet(slot);
    }

    HasGet(slot: number): boolean {
        return has(this.taken, slot);
    }
}
