import { Ins } from '#core';
import { BurstCollector, CardPointChgInfo, CardPointChgMgr } from '#game';

/** Gathers the points that a card gains; another card's change shows the first one at once. */
export class CardPointFlyWndMgr extends BurstCollector {
    static get Ins(): CardPointFlyWndMgr {
        return Ins(CardPointFlyWndMgr);
    }

    /** The display copies this record, so one is enough. */
    private readonly pending = new CardPointChgInfo();

    cache(idCard: number, current: number, change: number): void {
        if (!change) return;
        if (this.pending.isValid && this.pending.idCard !== idCard) this.show();
        this.pending.idCard = idCard;
        this.pending.upd(current, change);
        this.restart();
    }

    protected override show(): void {
        if (this.pending.isValid) CardPointChgMgr.Ins.ShowValChg(this.pending);
        this.pending.reset();
        this.timer.stop();
    }

    protected override clear(): void {
        super.clear();
        this.pending.reset();
    }
}
