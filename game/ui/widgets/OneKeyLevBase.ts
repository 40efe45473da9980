import { getTimer, Timer } from '#engine';
import { TapMeaning } from '#core';
import { ReconnetMgr } from '#game';

const TICK_MS = 33;
const UNLIMITED = 1000000;

/** Drives a button that levels up again and again. The window that owns it asks for one level at a time, and waits for the reply. */
export class OneKeyLevBase {
    private awaited: object | null = null;
    /** When the last request went out. */
    lstLevTime = 0;
    /** Levels that this run may still gain. */
    maxLevCount = 0;
    levTimer: Timer | null = null;

    /**
     * @param interval least time in ms between two requests @param onLev asks for a level @param onOneKey a tap on the button
     * @param onTimerUpd looks whether the next request is due
     */
    constructor(
        readonly interval: number,
        readonly onLev: () => void,
        readonly onOneKey: () => void,
        private readonly onTimerUpd: () => void,
    ) {}

    /** A request waits for its reply. Set it once the request is sent: one that is refused or lost ends the waiting, too. */
    get isLeving(): boolean {
        return !!this.awaited;
    }
    set isLeving(waits: boolean) {
        const request = (this.awaited = waits ? {} : null);
        if (request) ReconnetMgr.Ins.whenAnswered(() => this.awaited === request && (this.awaited = null));
    }

    /** Begins the run, unless the tap meant something else: its requests go out without one. */
    startTimer(): void {
        if (!TapMeaning.Ins.accept('run')) return;
        this.lstLevTime = getTimer();
        if (!this.levTimer) {
            this.levTimer = new Timer(TICK_MS);
            this.levTimer.addEventListener(Timer.TICK, this.onTimerUpd);
        }
        this.levTimer.start();
    }

    resetTimer(): void {
        this.levTimer?.reset();
    }

    /** The last request stays awaited: a run that begins meanwhile would pay from a purse that is out of date. */
    resetVar(): void {
        this.lstLevTime = this.maxLevCount = 0;
    }

    /** Ends the run. */
    resetState(): void {
        this.resetTimer();
        this.resetVar();
    }

    clearCache(): void {
        this.resetState();
    }

    doFails(): void {
        this.resetState();
    }

    getInterval(): number {
        return this.interval;
    }

    isInInterval(): boolean {
        return getTimer() - this.lstLevTime < this.interval;
    }

    isMax(): boolean {
        return this.maxLevCount <= 0;
    }

    setUnlimitCount(): void {
        this.maxLevCount = UNLIMITED;
    }
}
