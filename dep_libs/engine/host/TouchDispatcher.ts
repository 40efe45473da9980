import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { getTimer } from '../time/FrameLoop';

/** What comes and goes as a whole, such as a window. */
export interface Layer {
    /** When it came. */
    readonly shownAt: number;
    /** The player's own tap has brought it. */
    readonly isExpected: boolean;
}

interface Touch {
    target: DisplayObject;
    layer: Layer | null;
    time: number;
    beginX: number;
    beginY: number;
    moved: boolean;
}

/** A finger may stray this far and still tap what it began on. */
const TAP_SLOP = 10;
/** What comes by itself can't be aimed at sooner: until then the finger was meant for something else. */
export const SEEN_MS = 400;
/** The second tap of a double tap: so soon after the first, and so many points beside it. */
const DOUBLE_TAP = { ms: 300, reach: 64 };

/** Turns presses of the host into touch events, at once, inside the host's own event. */
export class TouchDispatcher {
    private touches = new Map<number, Touch>();
    private taps = 0;
    /** Number of the lifted finger that the code answers now; 0 for none. */
    tap = 0;
    /** When it had come down. */
    tapBegan = 0;

    /** Where the last finger was lifted, and on what it had come down. */
    private last = { x: 0, y: 0, time: -Infinity, layer: null as Layer | null };
    private deafUntil = 0;
    /** Set by whoever has layers: the one that an object is a part of. */
    layerOf: (object: DisplayObject) => Layer | null = () => null;

    constructor(private stage: Stage) {}

    /** What a finger aims at has just gone by itself: for a moment it touches nothing, least of all what lay behind. */
    pause(ms: number): void {
        this.deafUntil = getTimer() + ms;
    }

    /** Whether a finger that comes down there now touches something. */
    hears(x: number, y: number): boolean {
        return this.isMeant(this.layerOf(this.stage.hitTest(x, y)), x, y, getTimer());
    }

    /**
     * Whoever opens a window may know where to tap next, and needn't wait. But his finger doesn't mean what he can't have
     * seen: a window that came by itself, or what has come or gone under the second tap of a double tap.
     */
    private isMeant(layer: Layer | null, x: number, y: number, time: number): boolean {
        const { last } = this,
            age = layer ? time - layer.shownAt : Infinity;
        if (time < this.deafUntil || age < (layer?.isExpected ? 0 : SEEN_MS)) return false;
        const isDoubleTap = Math.min(age, time - last.time) < DOUBLE_TAP.ms && Math.hypot(x - last.x, y - last.y) < DOUBLE_TAP.reach;
        return !isDoubleTap || layer === last.layer;
    }

    /** @param time when the finger came down: a busy page hears of it later */
    begin(x: number, y: number, id: number, time = getTimer()): void {
        if (this.touches.size >= this.stage.maxTouches) return;
        const target = this.stage.hitTest(x, y),
            layer = this.layerOf(target);
        if (!this.isMeant(layer, x, y, time)) return;
        this.touches.set(id, { target, layer, time, beginX: x, beginY: y, moved: false });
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
        this.last = { x, y, time, layer: touch.layer };
        const under = this.stage.hitTest(x, y);
        const began = touch.target;
        this.tap = ++this.taps;
        this.tapBegan = touch.time;
        try {
            under.dispatchEvent(new TouchEvent(TouchEvent.END, x, y, id, true, time));
            const isTap = under === began || (!touch.moved && began._stage);
            began.dispatchEvent(new TouchEvent(isTap ? TouchEvent.TAP : TouchEvent.RELEASE_OUTSIDE, x, y, id));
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
        touch.target.dispatchEvent(new TouchEvent(TouchEvent.CANCEL, touch.beginX, touch.beginY, id));
    }

    /** The host lost the finger. */
    lost(id: number): void {
        this.cancel(id);
        this.touches.delete(id);
    }
}
