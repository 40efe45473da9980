import { clearTimeout, getTimer, setTimeout, TouchEvent, type DisplayObject } from '#engine';
import type { Part } from './places';

const HOLD_MS = 500;

interface Press {
    part: DisplayObject;
    handler: () => unknown;
    thisObj: unknown;
    holdMs: number;
}

const presses = new WeakMap<DisplayObject, Press[]>();

/** Calls once when the finger has rested on the part for a while. `is_touch_lasting` tells tap handlers of the part that it did. */
export function AddLastingClickEvt(part: Part, handler: () => unknown, thisObj?: unknown, holdMs = HOLD_MS): void {
    if (!part) return;
    let all = presses.get(part);
    if (!all) presses.set(part, (all = []));
    let press = all.find(p => p.handler === handler && p.thisObj === thisObj);
    if (!press) all.push((press = { part, handler, thisObj, holdMs }));
    press.holdMs = holdMs;
    part.addEventListener(TouchEvent.BEGIN, begin, press);
    part.addEventListener(TouchEvent.END, release, press);
    for (const type of [TouchEvent.TAP, TouchEvent.CANCEL, TouchEvent.RELEASE_OUTSIDE]) part.addEventListener(type, stop, press);
}

function begin(this: Press): void {
    stop.call(this);
    this.part.is_touch_lasting = false;
    this.part.touch_begin_timer = getTimer();
    this.part.touch_begin_timer_id = setTimeout(hold, this, this.holdMs);
}

function hold(this: Press): void {
    stop.call(this);
    this.part.is_touch_lasting = true;
    this.handler.call(this.thisObj);
}

/** The time may be over before a frame has told so. */
function release(this: Press): void {
    const began = this.part.touch_begin_timer;
    stop.call(this);
    if (began && getTimer() - began >= this.holdMs) hold.call(this);
}

function stop(this: Press): void {
    clearTimeout(this.part.touch_begin_timer_id ?? 0);
    this.part.touch_begin_timer = 0;
}
