import { s_vip_push } from '#late';
import { Ins, Observer, UIMgr, WND_EVT } from '#core';
import { ATTR, EVT_RELOGIN, EVT_VIP_REMINDER, MINUTE_MS, VIP_REMINDER_TIMER, VQAttrObserver, VQTimerMgr, WND } from '#game';

/** Offers a look at the next VIP gift while the player is on the way to it; after each look again once the delay has passed. */
export class VIPReminderMgr {
    static get Ins(): VIPReminderMgr {
        return Ins(VIPReminderMgr);
    }

    static atLogin(): void {
        VIPReminderMgr.Ins.start();
    }

    private isOffered = false;

    constructor() {
        VQAttrObserver.addEventListener(ATTR.vipExp, this.start, this);
        Observer.addEventListener(EVT_RELOGIN, () => this.offer(false), this);
        UIMgr.Ins.AddListener(WND_EVT.closed, ({ data: id }: { data: number }) => {
            if (id !== WND.vipReminder) return;
            this.offer(false);
            this.start();
        });
    }

    get canShow(): boolean {
        return this.isOffered;
    }

    private offer(on: boolean): void {
        if (on === this.isOffered) return;
        this.isOffered = on;
        Observer.dispatchEvent(EVT_VIP_REMINDER);
    }

    private start(): void {
        VQTimerMgr.Ins.UnRegister(this.onTimer, this);
        if (!s_vip_push.Ins.getValidItem()) this.offer(false);
        else VQTimerMgr.Ins.Register(this.onTimer, this, MINUTE_MS * VIP_REMINDER_TIMER, 1);
    }

    private onTimer(): void {
        this.offer(!!s_vip_push.Ins.getValidItem());
    }
}
