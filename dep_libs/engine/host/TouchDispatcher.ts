import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { getTimer } from '../time/FrameLoop';

/** What comes and goes as a whole, such as a window. */
export interface Layer {
    /** A finger that came down sooner was meant for something else. */
    readonly hearsFrom: number;
    /** No tap has asked for it. */
    readonly comesUnasked: boolean;
    /** It has closed, and only fades. */
    readonly isOver: boolean;
}

interface Touch {
    target: DisplayObject;
    time: number;
    beginX: number;
    beginY: number;
    moved: boolean;
}

/** Successive taps at one place. */
interface Burst {
    readonly beganAt: number;
    /** Where and when the last one was. */
    x: number;
    y: number;
    liftedAt: number;
    /** What the first one meant; null once that asks something else, or one of them has closed what they were on. */
    control: Control | null;
    /** What the last one was on. */
    layer: Layer | null;
    /** The last one means the same. */
    isOnControl: boolean;
    /** It was aimed at what one of them has opened. */
    isOnOpened: boolean;
    /** What was refused last: the player has been told that he taps too fast. */
    refused: string;
    /** One of them didn't. */
    hasStrayed: boolean;
    /** What was done until then. */
    readonly deeds: Set<string>;
    /** Of the first one that has paid. */
    price?: Prices;
}

/** How much is to be taken of each kind of money. */
type Prices = Map<number, number>;

interface Control {
    object: DisplayObject;
    layer: Layer | null;
    skin: unknown;
    label: string;
    /** What its row shows. */
    data: unknown;
}

/** A finger may stray this far and still tap what it began on. */
const TAP_SLOP = 10;
/** What comes by itself can't be aimed at sooner. */
export const SEEN_MS = 400;
/** The next tap of a hasty finger comes down within so many points of the last one, and before it has rested so long. */
const REACH = 64;
const REST_MS = 750;
/** Who taps what he has just opened has aimed at it if his finger was up for so long. */
const AIM_MS = 300;

/** A finger that trembles comes down again so soon. */
export const TREMBLE_MS = 120;

/** Turns presses of the host into touch events, at once, inside the host's own event. */
export class TouchDispatcher {
    private touches = new Map<number, Touch>();
    private taps = 0;
    /** Number of the lifted finger that the code answers now; 0 for none. */
    tap = 0;
    /** When it had come down. */
    tapBegan = 0;
    /** It did not do what it should. */
    isRefused = false;
    /** What the code has looked for in the purse meanwhile. */
    private prices: Prices = new Map();

    private burst: Burst | null = null;
    private deafUntil = 0;
    /** Set by whoever has layers: the one that an object is a part of. */
    layerOf: (object: DisplayObject) => Layer | null = () => null;
    /** Called for a tap that is refused because it means something else. */
    onRefused: () => void = () => {};

    constructor(private stage: Stage) {}

    /** What a finger aims at has just gone by itself: for a moment it touches nothing, least of all what lay behind. */
    pause(ms: number): void {
        this.deafUntil = getTimer() + ms;
    }

    /** Whether a finger that comes down there now touches something, and may also pay. */
    hears(x: number, y: number): boolean {
        const time = getTimer(),
            control = this.controlAt(x, y, time);
        return !!control && !this.follow(control, x, y, time).hasStrayed;
    }

    /** When the first came down of the taps that follow each other at one place. */
    get burstBegan(): number {
        return this.burst?.beganAt ?? Infinity;
    }

    /**
     * Whether a tap may do what costs something or can't be undone. Who taps on and on at one place means what he began with, for no higher
     * price and in no other money, but not what has come to light there meanwhile; only what he has opened he may pay for once, and not by
     * the second tap of a double tap: he is told so, and the next one counts. What is done without a tap was ordered before.
     * @param deed names it
     */
    means(deed: string): boolean {
        const { burst, tap, prices } = this;
        if (!tap || tap !== this.taps || !burst) return true;
        if (!burst.hasStrayed) burst.deeds.add(deed);
        const price = burst.price ?? prices,
            isSame = burst.isOnControl && burst.deeds.has(deed),
            isDearer = [...prices].some(([type, count]) => count > (price.get(type) ?? 0));
        // Of one tap's payments the first decides.
        const isFirst = price === prices && (!!burst.price || (burst.refused === deed && !this.isRefused));
        if (isDearer || !(isSame || (burst.isOnOpened && isFirst))) {
            if (!this.isRefused) burst.refused = deed;
            this.refuse();
            return false;
        }
        burst.price = price;
        return true;
    }

    refuse(): void {
        this.isRefused = true;
        this.onRefused();
    }

    /** What a tap leads to only later, such as behind the answer of a web service, still belongs to it. */
    later<A extends unknown[]>(act: (...given: A) => unknown): (...given: A) => void {
        const { tap, tapBegan } = this;
        return (...given) => {
            const now = { tap: this.tap, tapBegan: this.tapBegan };
            Object.assign(this, { tap, tapBegan });
            try {
                act(...given);
            } finally {
                Object.assign(this, now);
            }
        };
    }

    /** The code looks whether the player has so much money: nearly every button does before it pays. */
    notePrice(type: number, count: number): void {
        if (this.tap) this.prices.set(type, Math.max(this.prices.get(type) ?? 0, count));
    }

    /** What was tapped last asks something else now: a finger that taps on doesn't mean that. */
    changeMeaning(): void {
        if (this.burst) this.burst.control = null;
    }

    /** The burst that a finger goes on with, or begins. */
    private follow(control: Control | null, x: number, y: number, time: number): Burst {
        const { burst } = this,
            layer = control?.layer ?? null,
            now = { x, y, liftedAt: time, layer };
        if (!burst || Math.hypot(x - burst.x, y - burst.y) >= REACH || time - burst.liftedAt >= REST_MS)
            return {
                ...now,
                beganAt: time,
                control,
                isOnControl: true,
                isOnOpened: false,
                refused: '',
                hasStrayed: false,
                deeds: new Set(),
            };
        // What lies beneath a closed window isn't meant, not even if the first tap was on it.
        const first = layer !== burst.layer && burst.layer?.isOver ? null : burst.control,
            isOnControl = isSame(control, first),
            isOpened = !!layer && layer.hearsFrom > burst.beganAt && !layer.comesUnasked;
        return {
            ...burst,
            ...now,
            control: first,
            isOnControl,
            isOnOpened: !!first && isOpened && time - burst.liftedAt >= AIM_MS,
            // Where a row has gone, the next one has moved up.
            hasStrayed: burst.hasStrayed || !isOnControl || control?.data !== first?.data,
        };
    }

    /** What a finger that comes down there means; null for nothing. */
    private controlAt(x: number, y: number, time: number): Control | null {
        const object = this.stage.hitTest(x, y),
            layer = this.layerOf(object),
            { _skin, _label = '' } = object as { _skin?: object; _label?: string };
        if (time < this.deafUntil || (layer && time < layer.hearsFrom)) return null;
        // Prices and counts go on.
        return { object, layer, skin: _skin?.constructor, label: _label.replace(/\d+/g, ''), data: dataOf(object) };
    }

    /** @param time when the finger came down: a busy page hears of it later */
    begin(x: number, y: number, id: number, time = getTimer()): void {
        if (this.touches.size >= this.stage.maxTouches) return;
        // What lies beneath a window that has just closed isn't meant by a finger that trembles.
        if (this.burst?.layer?.isOver && time - this.tapBegan < TREMBLE_MS) return;
        const control = this.controlAt(x, y, time);
        this.burst = this.follow(control, x, y, time);
        if (!control) return;
        const target = control.object;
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
        if (this.burst) Object.assign(this.burst, { x, y, liftedAt: time });
        const under = this.stage.hitTest(x, y);
        const began = touch.target;
        this.tap = ++this.taps;
        this.tapBegan = touch.time;
        this.isRefused = false;
        this.prices = new Map();
        try {
            under.dispatchEvent(new TouchEvent(TouchEvent.END, x, y, id, true, time));
            const isTap = !this.layerOf(began)?.isOver && (under === began || (!touch.moved && began._stage)),
                wasTaken = !began.dispatchEvent(new TouchEvent(isTap ? TouchEvent.TAP : TouchEvent.RELEASE_OUTSIDE, x, y, id));
            // Who has scrolled or dragged aims anew.
            if (wasTaken || (touch.moved && !isTap)) this.burst = null;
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
        if (this.touches.delete(id)) this.burst = null;
    }
}

/** What the row shows that an object is a part of. */
function dataOf(object: DisplayObject | null): unknown {
    while (object && !('itemIndex' in object)) object = object.parent;
    return (object as { data?: unknown } | null)?.data;
}

/** On the map all moves; in a window the same part is the same, also where the list has made it anew. */
const isSame = (a: Control | null, b: Control | null) =>
    !!a && !!b && a.layer === b.layer && (!a.layer || (a.label === b.label && (a.object === b.object || (!!a.skin && a.skin === b.skin))));
