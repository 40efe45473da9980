import { reportFault } from '../base/report';
import { Event } from './Event';

export type Listener = (event: any) => void;

/** One registration, as it can be read and taken back. */
export interface Registration {
    readonly type: string;
    readonly listener: Listener;
    readonly context: unknown;
    readonly useCapture: boolean;
    readonly priority: number;
}

let hashCount = 1;

/** Delivers events by type. The same type, listener, context and capture flag is kept once. */
export class EventDispatcher {
    /** Unique number of the object. */
    readonly hashCode = hashCount++;

    // A list is replaced, never changed, while it may be walked.
    _bins: Map<string, Registration[]> | null = null;
    _captureBins: Map<string, Registration[]> | null = null;
    _walking = 0;

    addEventListener(type: string, listener: Listener, context?: unknown, useCapture = false, priority = 0): void {
        const bins = useCapture ? (this._captureBins ??= new Map()) : (this._bins ??= new Map());
        let list = bins.get(type);
        if (!list) bins.set(type, (list = []));
        for (const r of list) if (r.listener === listener && r.context === context) return;
        if (this._walking) bins.set(type, (list = list.slice()));
        let at = list.length;
        while (at > 0 && list[at - 1]!.priority < priority) at--;
        list.splice(at, 0, { type, listener, context, useCapture, priority });
    }

    removeEventListener(type: string, listener: Listener, context?: unknown, useCapture = false): void {
        const bins = useCapture ? this._captureBins : this._bins;
        let list = bins?.get(type);
        if (!list) return;
        const at = list.findIndex(r => r.listener === listener && r.context === context);
        if (at < 0) return;
        if (list.length === 1) {
            bins!.delete(type);
            return;
        }
        if (this._walking) bins!.set(type, (list = list.slice()));
        list.splice(at, 1);
    }

    hasEventListener(type: string): boolean {
        return !!this._bins?.has(type) || !!this._captureBins?.has(type);
    }

    /** All registrations, in order of their types; a copy that may be walked while listeners are removed. */
    eventListeners(): Registration[] {
        const all: Registration[] = [];
        for (const bins of [this._bins, this._captureBins]) if (bins) for (const list of bins.values()) all.push(...list);
        return all;
    }

    /** Returns false when a listener prevented the default. */
    dispatchEvent(event: Event): boolean {
        event.target = this;
        this._notify(event, false);
        return !event._prevented;
    }

    /** Builds and sends an event; nothing is made when nobody listens. */
    dispatchEventWith(type: string, bubbles = false, data?: any): boolean {
        if (!bubbles && !this.hasEventListener(type)) return true;
        return this.dispatchEvent(new Event(type, bubbles, data));
    }

    _notify(event: Event, capture: boolean): void {
        const list = (capture ? this._captureBins : this._bins)?.get(event.type);
        if (!list) return;
        event.currentTarget = this;
        this._walking++;
        for (let i = 0, n = list.length; i < n && !event._stoppedNow; i++) {
            const r = list[i]!;
            // As in a page: a listener that fails is reported, and the others still get the event.
            try {
                r.listener.call(r.context, event);
            } catch (e) {
                reportFault(e);
            }
        }
        this._walking--;
    }
}
