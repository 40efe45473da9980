import { Event, getTimer, player, TouchEvent, type EventDispatcher, type RadioButton } from '#engine';
import { TapMeaning } from '#core';
import { UIFlyWndMgr, VQComStr, type PartListener } from '#game';
import type { Part } from './places';

type Source = Part<EventDispatcher>;

/** Two taps within this time are one double tap; a player who means both takes a little longer. */
const CLICK_DT = 250;
/** How late a tap on a window that closes by itself may come. */
const LATE_TAP_MS = 400;

export function AddEvt(part: Source, eventType: string, handler: PartListener, thisObj?: unknown): void {
    part?.addEventListener(eventType, handler, thisObj);
}

export function RemoveEvt(part: Source, eventType: string, handler: PartListener, thisObj?: unknown): void {
    if (!part) return;
    part.removeEventListener(eventType, handler, thisObj);
    const click = slowClicks.get(part)?.find(c => c.handler === handler && c.thisObj === thisObj);
    if (click) part.removeEventListener(eventType, clicked, click);
}

/** Listens to the whole group of a radio button. */
export function AddEvtG(button: Part<RadioButton>, eventType: string = Event.CHANGE, handler: PartListener, thisObj?: unknown): void {
    button?.group?.addEventListener(eventType, handler, thisObj);
}

export function AddRbtEvt(button: Part<RadioButton>, handler: PartListener, thisObj?: unknown): void {
    AddEvtG(button, Event.CHANGE, handler, thisObj);
}

interface SlowClick {
    handler: PartListener;
    thisObj: unknown;
    ms: number;
    last: number;
}

const slowClicks = new WeakMap<object, SlowClick[]>();

function clicked(this: SlowClick, e: TouchEvent): void {
    // A busy page hears of a tap late, so the time when the tap began counts.
    const now = player.touch.tap ? player.touch.tapBegan : getTimer(),
        age = now - this.last;
    if (age < this.ms) return void (age >= CLICK_DT && TapMeaning.Ins.refuse('the button pauses between clicks'));
    this.last = now;
    this.handler.call(this.thisObj, e);
}

/** A click with a cool-down: those that come too soon after the last one do nothing. */
export function AddClickCTEvt(
    part: Source,
    handler: PartListener,
    thisObj?: unknown,
    intervalMs = CLICK_DT,
    eventType: string = TouchEvent.TAP,
): void {
    if (!part) return;
    let all = slowClicks.get(part);
    if (!all) slowClicks.set(part, (all = []));
    let click = all.find(c => c.handler === handler && c.thisObj === thisObj);
    if (!click) all.push((click = { handler, thisObj, ms: 0, last: -Infinity }));
    click.ms = intervalMs;
    part.addEventListener(eventType, clicked, click);
}

/** For a tap that puts something else under the finger: the second one of a double tap isn't meant for that. */
export function dropSecondTap(): void {
    player.touch.pause(CLICK_DT);
}

/** For a window that has just closed by itself: a tap that comes a little late isn't meant for what lies beneath. */
export function dropLateTap(): void {
    player.touch.pause(LATE_TAP_MS);
}

/** Says that the server has refused something, by the event of its reply; a result of 1 is a success. */
export function errorEvent(reply: Event, stringId: number): void {
    if (Number(reply.data) !== 1) errorTip(VQComStr.Ins.Get(stringId));
}

export function errorTip(text: string): void {
    UIFlyWndMgr.Ins.openErrorTipWindow(text);
}

/** Tells the player why not; a check can return it: `return showTip && ui.refuse(TEXT.hasEnded)`. */
export function refuse(textId: number, ...values: unknown[]): false {
    UIFlyWndMgr.Ins.openErrorTipWindow2(textId, ...values);
    return false;
}
