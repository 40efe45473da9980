import type { TextField } from '#engine';
import { CacheDelete, CacheNew, ClearArrNull, Ins, RhythmMgr, type IUpdate } from '#core';
import { VQRichText } from '#game';

type OnEnd = (label: TextField, text: string) => void;

/** One text that is being written. */
class VQTypeWriterData {
    control: TextField | null = null;
    private text = '';
    private units: readonly string[] = [];
    private written = 0;
    /** Time for a unit, and time that hasn't become a whole unit yet; in ms. */
    private unitTime = 0;
    private passTime = 0;
    private onEnd: OnEnd | undefined;
    private onEndThis: unknown;

    Reset(control: TextField | null | undefined, text: string, unitTime: number, onEnd: OnEnd | undefined, onEndThis: unknown): void {
        this.control = control ?? null;
        this.text = text;
        this.units = control instanceof VQRichText ? VQRichText.split(text) : [...text];
        this.written = this.passTime = 0;
        this.unitTime = unitTime;
        this.onEnd = onEnd;
        this.onEndThis = onEndThis;
        if (control && text) control.text = '';
    }

    /** True when it has finished: a tick after the last unit. */
    Process(dt: number): boolean {
        const { control, units, unitTime } = this;
        if (!control || !this.text) return true;
        if (this.written === units.length) {
            this.onEnd?.call(this.onEndThis, control, this.text);
            return true;
        }
        this.passTime += dt;
        const due = unitTime > 0 ? Math.floor(this.passTime / unitTime) : units.length;
        if (!due) return false;
        this.passTime -= due * unitTime;
        this.written = Math.min(this.written + due, units.length);
        control.text = units.slice(0, this.written).join('');
        return false;
    }

    _onDelete(): void {
        this.control = null;
        this.onEnd = this.onEndThis = undefined;
    }
}

/** Writes texts letter by letter. */
export class VQTypeWriterMgr implements IUpdate {
    static get Ins(): VQTypeWriterMgr {
        return Ins(VQTypeWriterMgr);
    }

    private readonly running: (VQTypeWriterData | null)[] = [];

    constructor() {
        RhythmMgr.Ins.Register(this);
    }

    /** Begins to write on a label; what was being written there ends without a call. */
    Register(label: TextField | null | undefined, text: string, msPerChar = 0, onEnd?: OnEnd, onEndThis?: unknown): void {
        this.UnRegister(label);
        const writer = CacheNew(VQTypeWriterData);
        writer.Reset(label, text, msPerChar, onEnd, onEndThis);
        this.running.push(writer);
    }

    /** Stops; the label keeps what is written so far. */
    UnRegister(label: TextField | null | undefined): void {
        const at = label ? this.running.findIndex(it => it?.control === label) : -1;
        if (at < 0) return;
        CacheDelete(this.running[at]);
        this.running[at] = null;
    }

    OnUpdate(dt: number): void {
        const list = this.running;
        for (let i = list.length - 1; i >= 0; i--) {
            const it = list[i];
            // The end may begin the next text on the same label.
            if (!it?.Process(dt) || list[i] !== it) continue;
            CacheDelete(it);
            list[i] = null;
        }
        if (list.includes(null)) ClearArrNull(list);
    }
}
