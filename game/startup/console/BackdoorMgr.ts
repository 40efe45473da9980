import type { Stage } from '#engine';
import { CacheClear, CacheDelete, CacheNew, Ins, Observer, UIMgr } from '#core';
import { EVT_DIAGNOSTIC_LINE, formateTimeStr, MorseMgr, SerTimeMgr, WND, type IMorseListener } from '#game';

const MAX_LOG = 100;
const WORD = 'VUD';

/** A line of the diagnostic log. */
export class LogData {
    content = '';
    /** Server time in ms. */
    ts = 0;

    format(): string {
        return `${formateTimeStr(this.ts)}\n${this.content}`;
    }
}

/** Keeps the last diagnostic lines. Their window opens when a player taps the right word in Morse code. */
export class BackdoorMgr implements IMorseListener {
    static get Ins(): BackdoorMgr {
        return Ins(BackdoorMgr);
    }

    private readonly logs: LogData[] = [];

    init(_stage: Stage): void {
        MorseMgr.Ins.register(this);
    }

    getMorseMsg(text: string): void {
        if (text === WORD) UIMgr.Ins.OpenWindow(WND.diagnosticLog);
    }

    addLog(text: string): void {
        if (!text) return;
        const line = CacheNew(LogData);
        line.content = text;
        line.ts = SerTimeMgr.Ins.NowRel;
        this.logs.push(line);
        if (this.logs.length > MAX_LOG) CacheDelete(this.logs.shift());
        Observer.dispatchEvent(EVT_DIAGNOSTIC_LINE, line);
    }

    clearLog(): void {
        CacheClear(this.logs);
    }

    getLogStr(separator = '\n'): string {
        return this.logs.map(line => line.format()).join(separator);
    }
}
