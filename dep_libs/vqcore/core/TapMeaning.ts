import { getTimer, player, SEEN_MS, type DisplayObject, type Layer, type TouchWatch } from '#engine';
import { Ins } from '#core';

/** Why a tap did not do what it should. */
export type Refusal =
    | 'what is there has just changed'
    | 'this has come to light since the taps there began'
    | 'it costs more than the first'
    | 'the tap before it has opened what it would pay for'
    | 'the last request still awaits its answer'
    | 'the button pauses between clicks';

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
    /** The deed that was refused last. */
    refused: string;
    /** One of them didn't mean the same. */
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

/** What a row or button is about. */
interface Subject {
    readonly subject: unknown;
    /** Place of the row in its list; a button has none. */
    readonly index: number | undefined;
    /** When the button or row changed to it; 0 for a row that has just come there. */
    readonly changedAt: number;
}

/** The next tap of a hasty finger comes down within so many points of the last one, and before it has rested so long. */
const REACH = 64;
/** Who goes on from this distance to another part of the same window has aimed at it. */
const PART_REACH = 24;
const REST_MS = 750;
/** Who taps what he has just opened has aimed at it if his finger was up for so long. */
const AIM_MS = 300;

/**
 * What a tap means, where it costs something or can't be undone. Who taps on and on at one place, without a rest of `REST_MS`, has read only
 * what he began with. He opens, closes and claims whatever comes to light there, but pays only
 * - for the same control, and in another row or after anything else only by the very same request;
 * - no more premium money than at first, and no other kind;
 * - once for what he has opened, and not by the second tap of a double tap: that is refused, and the next one counts;
 * - not for what lies beneath a window that he has closed, nor by the yes to a question that has just come.
 *
 * `Message.send` asks for each payment. A button that pays looks at the purse in the same tap, by `MainCommon.CheckItemNum` or `CanBuy`: so its
 * price is known. `npm run ask -- hasty` looks for taps that get through.
 */
export class TapMeaning implements TouchWatch {
    static get Ins(): TapMeaning {
        return Ins(TapMeaning);
    }

    /** Why the last tap did not do what it should; empty if it did. */
    refusal: Refusal | '' = '';
    /** Tells the player. */
    onRefused: (why: Refusal) => void = () => {};

    private burst: Burst | null = null;
    /** Of the last finger that was lifted. */
    private tap = 0;
    /** What the code has looked for in the purse since. */
    private prices: Prices = new Map();
    private readonly subjects = new WeakMap<DisplayObject, Subject>();

    constructor(private readonly touch = player.touch) {}

    /**
     * Lets a tap do what costs something or can't be undone, or refuses it. What is done without a tap was ordered before: so code that acts
     * before it sends, or sends later, as a run of steps does, calls this in the tap.
     * @param deed names it
     */
    accept(deed: string): boolean {
        const { burst } = this,
            { tap } = this.touch;
        if (!tap || tap !== this.tap || !burst) return true;
        if (!burst.hasStrayed) burst.deeds.add(deed);
        const why = this.objectionTo(deed, burst);
        if (!why) burst.price ??= this.prices;
        else {
            if (!this.refusal) burst.refused = deed;
            this.refuse(why);
        }
        return !why;
    }

    private objectionTo(deed: string, burst: Burst): Refusal | '' {
        const { prices } = this,
            price = burst.price ?? prices;
        if ([...prices].some(([type, count]) => count > (price.get(type) ?? 0))) return 'it costs more than the first';
        if (burst.isOnControl && burst.deeds.has(deed)) return '';
        if (!burst.isOnOpened || price !== prices) return 'this has come to light since the taps there began';
        // Of all that one tap orders the first decides.
        const wasTold = !!burst.price || (burst.refused === deed && !this.refusal);
        return wasTold ? '' : 'the tap before it has opened what it would pay for';
    }

    refuse(why: Refusal): void {
        this.refusal = why;
        this.onRefused(why);
    }

    /** The code looks whether the player has so much money: nearly every button does before it pays. */
    notePrice(type: number, count: number): void {
        if (this.touch.tap) this.prices.set(type, Math.max(this.prices.get(type) ?? 0, count));
    }

    /** What was tapped last asks something else now: a finger that taps on doesn't mean that. */
    changeMeaning(): void {
        if (this.burst) this.burst.control = null;
    }

    /**
     * A window says what a row or button is about, where the server may change that at any time: a lot is sold, and the next one moves up.
     * Until the player can have seen the change, taps there do nothing.
     */
    setSubject(object: DisplayObject, subject: unknown): void {
        const last = this.subjects.get(object),
            { itemIndex: index } = object as { itemIndex?: number };
        if (last?.subject === subject && last?.index === index) return;
        // A list that scrolls uses its row objects again for other places.
        this.subjects.set(object, { subject, index, changedAt: last?.index === index ? getTimer() : 0 });
    }

    private isSeen(object: DisplayObject, time: number): boolean {
        let it: DisplayObject | null = object;
        while (it && !this.subjects.has(it)) it = it.parent;
        const changedAt = it ? this.subjects.get(it)!.changedAt : 0;
        // What has changed before the window was drawn is the first that the player has seen there.
        return time >= changedAt + SEEN_MS || changedAt <= (this.touch.layerOf(object)?.hearsFrom ?? 0);
    }

    canMean(object: DisplayObject, time: number): boolean {
        const isSeen = this.isSeen(object, time);
        if (!isSeen) this.refuse('what is there has just changed');
        return isSeen;
    }

    /** Who taps on at one place can't have read it: what he has opened, for a moment, and what came by itself, until he rests. */
    isUnread(layer: Layer): boolean {
        const isSeen = !layer.comesUnasked && this.touch.tapBegan >= layer.hearsFrom + REST_MS;
        return !!this.burst && this.burst.beganAt < layer.hearsFrom && !isSeen;
    }

    /** Whether a finger that comes down there now touches something, and may also pay. */
    hears(x: number, y: number): boolean {
        const time = getTimer(),
            object = this.touch.objectAt(x, y, time);
        return !!object && this.isSeen(object, time) && !this.follow(object, x, y, time).hasStrayed;
    }

    onDown(object: DisplayObject | null, x: number, y: number, time: number): void {
        this.burst = this.follow(object, x, y, time);
    }

    onLifted(x: number, y: number, time: number): void {
        if (this.burst) Object.assign(this.burst, { x, y, liftedAt: time });
        this.tap = this.touch.tap;
        this.refusal = '';
        this.prices = new Map();
    }

    /** Who has scrolled or dragged aims anew. */
    onDragged(): void {
        this.burst = null;
    }

    /** The burst that a finger goes on with, or begins. */
    private follow(object: DisplayObject | null, x: number, y: number, time: number): Burst {
        const { burst } = this,
            layer = object && this.touch.layerOf(object),
            control = object && controlOf(object, layer),
            now = { x, y, liftedAt: time, layer },
            isOtherPart =
                !!layer && layer === burst?.control?.layer && control?.object !== burst.control.object && control?.data === undefined,
            reach = isOtherPart ? PART_REACH : REACH;
        if (!burst || Math.hypot(x - burst.x, y - burst.y) >= reach || time - burst.liftedAt >= REST_MS)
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
}

function controlOf(object: DisplayObject, layer: Layer | null): Control {
    const { _skin, _label = '' } = object as { _skin?: object; _label?: string };
    // Prices and counts go on.
    return { object, layer, skin: _skin?.constructor, label: _label.replace(/\d+/g, ''), data: dataOf(object) };
}

/** What the row shows that an object is a part of. */
function dataOf(object: DisplayObject | null): unknown {
    while (object && !('itemIndex' in object)) object = object.parent;
    return (object as { data?: unknown } | null)?.data;
}

/** On the map all moves; in a window the same part is the same, also where the list has made it anew. */
const isSame = (a: Control | null, b: Control | null) =>
    !!a && !!b && a.layer === b.layer && (!a.layer || (a.label === b.label && (a.object === b.object || (!!a.skin && a.skin === b.skin))));
