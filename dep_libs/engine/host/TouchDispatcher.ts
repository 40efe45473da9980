import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { getTimer } from '../time/FrameLoop';

/** A window, or whatever else opens and closes as a whole. */
export interface Layer {
    /** From when on it answers taps: a finger that came down earlier was meant for something else. */
    readonly hearsFrom: number;
    /** It opened without a tap of the player. */
    readonly comesUnasked: boolean;
    /** It has closed, and is only fading out. */
    readonly isOver: boolean;
}

interface Touch {
    target: DisplayObject;
    time: number;
    beginX: number;
    beginY: number;
    moved: boolean;
}

/** Hears of each finger, also of one that touches nothing. */
export interface TouchWatch {
    onDown(object: DisplayObject | null, x: number, y: number, time: number): void;
    /** Called right before the listeners of the tap. */
    onLifted(x: number, y: number, time: number): void;
    /** Whether a finger that came down at that time can have meant what the object is about now. If not, it taps nothing. */
    canMean(object: DisplayObject, time: number): boolean;
    /** The finger didn't tap: it has scrolled or dragged, or the browser has lost it. */
    onDragged(): void;
}

/** A finger may stray this far and still tap what it began on; from there on it scrolls. On a phone these are 8 pixels. */
export const TAP_SLOP = 16;
/** The player needs so long to see what has come by itself: a tap before that was meant for something else. */
export const SEEN_MS = 400;
/** A finger that trembles comes down again so soon. */
export const TREMBLE_MS = 120;

/** Turns presses of the host into touch events, at once, inside the host's own event. */
export class TouchDispatcher {
    private touches = new Map<number, Touch>();
    private taps = 0;
    /** Number of the tap whose listeners run now; 0 for none. */
    tap = 0;
    /** When the finger of that tap came down. */
    tapBegan = 0;
    /** What it came down on; known until the next tap. */
    tapped: DisplayObject | null = null;
    /** The window that the last finger came down on. */
    private lastLayer: Layer | null = null;
    private deafUntil = 0;
    /** Returns the layer that an object belongs to. Set by the program that has layers. */
    layerOf: (object: DisplayObject) => Layer | null = () => null;
    watch?: TouchWatch;

    constructor(private stage: Stage) {}

    /** Called when something else has just come under the finger of a player who may tap again: for a moment no tap hits it. */
    pause(ms: number): void {
        this.deafUntil = getTimer() + ms;
    }

    /** What a finger touches that comes down there; null for nothing. */
    objectAt(x: number, y: number, time: number): DisplayObject | null {
        const object = this.stage.hitTest(x, y),
            layer = this.layerOf(object);
        return time < this.deafUntil || (layer && time < layer.hearsFrom) ? null : object;
    }

    /** Wraps what a tap does only later, such as after the answer of a web service: it still counts as done by that tap. */
    later<A extends unknown[]>(act: (...given: A) => unknown): (...given: A) => void {
        const { tap, tapBegan } = this;
        return (...given) => {
            const now = { tap: this.tap, tapBegan: this.tapBegan };
            this.tap = tap;
            this.tapBegan = tapBegan;
            try {
                act(...given);
            } finally {
                Object.assign(this, now);
            }
        };
    }

    /** @param time when the finger came down: a busy page hears of it later */
    begin(x: number, y: number, id: number, time = getTimer()): void {
        if (this.touches.size >= this.stage.maxTouches) return;
        // The finger has just closed a window and trembles: the player doesn't mean what lies beneath.
        if (this.lastLayer?.isOver && time - this.tapBegan < TREMBLE_MS) return;
        const target = this.objectAt(x, y, time);
        this.watch?.onDown(target, x, y, time);
        this.lastLayer = target && this.layerOf(target);
        if (!target) return;
        this.touches.set(id, { target, time, beginX: x, beginY: y, moved: false });
        target.dispatchEvent(new TouchEvent(TouchEvent.BEGIN, x, y, id, true, time));
    }

    move(x: number, y: number, id: number, time = getTimer()): void {
        const touch = this.touches.get(id);
        if (!touch) return;
        touch.moved ||= Math.hypot(x - touch.beginX, y - touch.beginY) >= TAP_SLOP;
        this.stage.hitTest(x, y).dispatchEvent(new TouchEvent(TouchEvent.MOVE, x, y, id, true, time));
    }

    end(x: number, y: number, id: number, time = getTimer()): void {
        const touch = this.touches.get(id);
        if (!touch) return;
        this.touches.delete(id);
        const under = this.stage.hitTest(x, y);
        const began = touch.target;
        this.tap = ++this.taps;
        this.tapBegan = touch.time;
        this.tapped = began;
        this.watch?.onLifted(x, y, time);
        try {
            const hasScrolled = !under.dispatchEvent(new TouchEvent(TouchEvent.END, x, y, id, true, time)),
                isOn = !this.layerOf(began)?.isOver && (under === began || (!touch.moved && began._stage)),
                // A finger that has only scrolled isn't told that something has changed. The scroller stops that tap.
                isTap = isOn && (hasScrolled || this.watch?.canMean(began, touch.time) !== false),
                wasTaken = !began.dispatchEvent(new TouchEvent(isTap ? TouchEvent.TAP : TouchEvent.RELEASE_OUTSIDE, x, y, id));
            if (wasTaken || (touch.moved && !isTap)) this.onDragged();
        } finally {
            this.tap = 0;
        }
    }

    /** The mouse wheel turns over a point. Lists that only move sideways take what no other wants. */
    wheel(x: number, y: number, h: number, v: number): void {
        const target = this.stage.hitTest(x, y);
        for (const way of [
            [h, v],
            [v, h],
        ])
            if (!target.dispatchEvent(new Event(Event.WHEEL, true, way))) return;
    }

    /** The host took the finger away, or a scroller took it over: the pressed object gets a cancel and no tap. */
    cancel(id: number): void {
        const touch = this.touches.get(id);
        if (!touch) return;
        const tell = (object: DisplayObject) => object.dispatchEvent(new TouchEvent(TouchEvent.CANCEL, touch.beginX, touch.beginY, id));
        tell(touch.target);
        // A pressed row that was scrolled out of its list has no parent any more that would pass the event on.
        if (!touch.target._stage) tell(this.stage);
    }

    /** The host lost the finger. */
    lost(id: number): void {
        this.cancel(id);
        if (this.touches.delete(id)) this.onDragged();
    }

    private onDragged(): void {
        this.lastLayer = null;
        this.watch?.onDragged();
    }
}
