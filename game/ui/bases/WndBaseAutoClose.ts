import { DisplayObjectContainer, getTimer, Image, resources, Timer, type DisplayObject } from '#engine';
import { ui, WndBase } from '#game';

/** On a slow line the countdown begins when all pictures have come, or after so long. */
const PICTURES_MS = 10000;

export interface AutoCloseConf {
    /** Time in ms between two calls of `onCloseTimer`, and how many follow the first. */
    interval: number;
    repeat: number;
    auto_close: boolean;
}

const awaitsPicture = (it: DisplayObject): boolean =>
    it.visible &&
    (it instanceof Image
        ? typeof it.source === 'string' && resources.mayCome(it.source)
        : it instanceof DisplayObjectContainer && it.children.some(awaitsPicture));

/** A window that counts down while it shows, and then closes. */
export class WndBaseAutoClose<S> extends WndBase<S> {
    private readonly conf = this.getAutoCloseConf();
    private readonly closeTimer = new Timer(this.conf.interval, this.conf.repeat);

    private openedAt = 0;

    constructor() {
        super();
        this.closeTimer.addEventListener(Timer.TICK, this._onCloseTimer, this);
        this.closeTimer.addEventListener(Timer.COMPLETE, this.onCloseTimerComplete, this);
    }

    getAutoCloseConf(): AutoCloseConf {
        return { interval: 1000, repeat: 5, auto_close: true };
    }

    override OnInit(): void {
        this.openedAt = getTimer();
        this.restartCountdown();
    }

    restartCountdown(): void {
        this.closeTimer.reset();
        this.closeTimer.start();
        this._onCloseTimer();
    }

    override OnHideWindow(): void {
        this.closeTimer.reset();
    }

    private _onCloseTimer(): void {
        const { delay, repeatCount, currentCount } = this.closeTimer,
            skin = this.curSkin as DisplayObject | null;
        if (repeatCount && currentCount === 1 && getTimer() - this.openedAt < PICTURES_MS && skin && awaitsPicture(skin))
            return this.restartCountdown();
        this.onCloseTimer(currentCount * delay, repeatCount * delay, delay);
    }

    /** Shows how much time is left; all in ms. */
    onCloseTimer(_elapsed: number, _total: number, _interval: number): void {}

    onCloseTimerComplete(): void {
        if (!this.conf.auto_close) return;
        this.SimpleClose();
        ui.dropLateTap();
    }
}
