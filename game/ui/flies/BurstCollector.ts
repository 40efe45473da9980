import { Timer } from '#engine';
import { Observer } from '#core';
import { EVT_RELOGIN, isMapSeen, UIFlyWndMgr } from '#game';

const QUIET_MS = 1000;

/** Gathers changes that come in bursts, and shows them once no more have come for a second and no window keeps gains off. */
export abstract class BurstCollector {
    protected readonly timer = new Timer(QUIET_MS);
    /** The last change came with a level that waits until the map is seen. */
    private isOfLevelBehind = false;

    constructor() {
        this.timer.addEventListener(Timer.TICK, this.tick, this);
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    protected restart(): void {
        this.isOfLevelBehind = UIFlyWndMgr.Ins.isLevelBehind;
        this.timer.reset();
        this.timer.start();
    }

    private tick(): void {
        if (!UIFlyWndMgr.Ins.holdsGains && !(this.isOfLevelBehind && !isMapSeen())) this.show();
    }

    /** Stops the timer when all is shown. */
    protected abstract show(): void;

    /** The player logs in anew. */
    protected clear(): void {
        this.timer.reset();
    }
}
