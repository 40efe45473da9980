import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { frameLoop, getTimer } from '../time/FrameLoop';

/** What comes and goes as a whole, such as a window. */
export interface Layer {
    /** When it came. */
    readonly shownAt: number;
    /** The player's own tap has brought it. */
    readonly isExpected: boolean;
    /** It has closed, and only fades. */
    readonly isOver: boolean;
}

/** What a player sees under his finger. */
interface Sight {
    object: DisplayObject;
    layer: Layer | null;
    isOver?: boolean;
    skin: unknown;
    label: string;
}

interface Touch {
    target: DisplayObject;
    sight: Sight;
    time: number;
    beginX: number;
    beginY: number;
    moved: boolean;
}

/** A finger may stray this far and still tap what it began on. */
const TAP_SLOP = 10;
/** What comes by itself can't be aimed at sooner: until then the finger was meant for something else. */
export const SEEN_MS = 400;
/** The second tap of a double tap comes down within so many points of the first. */
const REACH = 64;
/** How often, and for how long after a tap, its place is looked at: the answer may take its time. */
const LOOK = { everyMs: 100, forMs: 10_000 };

/** Turns presses of the host into touch events, at once, inside the host's own event. */
export class TouchDispatcher {
    private touches = new Map<number, Touch>();
    private taps = 0;
    /** Number of the lifted finger that the code answers now; 0 for none. */
    tap = 0;
    /** When it had come down. */
    tapBegan = 0;

    /** Where the last tap was, what it meant, what is there now, and when that had come. */
    private last: { x: number; y: number; time: number; meant: Sight; now: Sight; changedAt: number } | null = null;
    private lookedAt = 0;
    private deafUntil = 0;
    /** Set by whoever has layers: the one that an object is a part of. */
    layerOf: (object: DisplayObject) => Layer | null = () => null;

    constructor(private stage: Stage) {
        frameLoop.startTick(time => {
            if (time - this.lookedAt >= LOOK.everyMs) this.look(time);
        });
    }

    /** What a finger aims at has just gone by itself: for a moment it touches nothing, least of all what lay behind. */
    pause(ms: number): void {
        this.deafUntil = getTimer() + ms;
    }

    /** Whether a finger that comes down there now touches something. */
    hears(x: number, y: number): boolean {
        return this.isMeant(this.sightOf(this.stage.hitTest(x, y)), x, y, getTimer());
    }

    /**
     * Whoever opens a window may know where to tap next, and needn't wait. But his finger doesn't mean what he can't have
     * seen: a window that came by itself, or what has just come to light where he tapped last. He may tap the same again at once, also
     * in the next row.
     */
    private isMeant(sight: Sight, x: number, y: number, time: number): boolean {
        const { layer, isOver } = sight;
        if (time < this.deafUntil || isOver || (layer && !layer.isExpected && time - layer.shownAt < SEEN_MS)) return false;
        this.look(getTimer());
        const { last } = this;
        return !last || Math.hypot(x - last.x, y - last.y) >= REACH || time - last.changedAt >= SEEN_MS || isSame(sight, last.meant);
    }

    private look(time: number): void {
        const { last } = this;
        this.lookedAt = time;
        if (!last) return;
        if (time - last.time > LOOK.forMs) this.last = null;
        const now = this.sightOf(this.stage.hitTest(last.x, last.y));
        // What lies behind a fading window is seen already.
        if (!isSame(now, last.now) && !last.now.isOver) last.changedAt = time;
        last.now = now;
    }

    private sightOf(object: DisplayObject): Sight {
        const { _skin, _label = '' } = object as { _skin?: object; _label?: string },
            layer = this.layerOf(object);
        // Prices and counts go on.
        return { object, layer, isOver: layer?.isOver, skin: _skin?.constructor, label: _label.replace(/\d+/g, '') };
    }

    /** @param time when the finger came down: a busy page hears of it later */
    begin(x: number, y: number, id: number, time = getTimer()): void {
        if (this.touches.size >= this.stage.maxTouches) return;
        const target = this.stage.hitTest(x, y),
            sight = this.sightOf(target);
        if (!this.isMeant(sight, x, y, time)) return;
        this.touches.set(id, { target, sight, time, beginX: x, beginY: y, moved: false });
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
        const { sight } = touch,
            isFlick = Math.hypot(x - touch.beginX, y - touch.beginY) >= REACH;
        this.last = isFlick ? null : { x, y, time, meant: sight, now: sight, changedAt: -Infinity };
        const under = this.stage.hitTest(x, y);
        const began = touch.target;
        this.tap = ++this.taps;
        this.tapBegan = touch.time;
        try {
            under.dispatchEvent(new TouchEvent(TouchEvent.END, x, y, id, true, time));
            const isTap = !sight.layer?.isOver && (under === began || (!touch.moved && began._stage));
            began.dispatchEvent(new TouchEvent(isTap ? TouchEvent.TAP : TouchEvent.RELEASE_OUTSIDE, x, y, id));
        } finally {
            this.tap = 0;
            this.look(getTimer());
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

/** On the map all moves; in a window the same part is the same, and so is that of another row. */
const isSame = (a: Sight, b: Sight) =>
    a.layer === b.layer &&
    a.isOver === b.isOver &&
    (!a.layer || (a.label === b.label && (a.object === b.object || (!!a.skin && a.skin === b.skin))));
