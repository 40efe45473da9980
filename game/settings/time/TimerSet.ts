import { VQTimerMgr } from '#game';

/** Listeners that share one repeating timer; derived classes say what happens each period. */
export class TimerSet {
    private readonly dicFunc: ((set: this) => void)[] = [];
    private readonly dicObj: unknown[] = [];

    /** @param DT the period in ms */
    constructor(readonly DT: number) {}

    /** A callback joins once, whatever its object. */
    RegTimerUpd(callback: (set: this) => void, context: unknown): void {
        if (!this.dicFunc.includes(callback)) {
            this.dicFunc.push(callback);
            this.dicObj.push(context);
        }
        this.updTimer();
    }

    UnRegTimerUpd(callback: (set: this) => void, _context?: unknown): void {
        const at = this.dicFunc.indexOf(callback);
        if (at >= 0) {
            this.dicFunc.splice(at, 1);
            this.dicObj.splice(at, 1);
        }
        this.updTimer();
    }

    updTimer(): void {
        if (this.dicFunc.length === 1) VQTimerMgr.Ins.Register(this.OnTimer, this, this.DT);
        else if (!this.dicFunc.length) VQTimerMgr.Ins.UnRegister(this.OnTimer, this);
    }

    OnTimer(): void {}

    NotifyOther(): void {
        const objects = this.dicObj.slice();
        this.dicFunc.slice().forEach((callback, i) => callback.call(objects[i], this));
    }
}
