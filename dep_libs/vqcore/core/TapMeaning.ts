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
    /** Where the last tap was, and when its finger was lifted. */
    x: number;
    y: number;
    liftedAt: number;
    /** What the first tap was on; null once that control asks something else, or the window of a tap has closed. */
    control: Control | null;
    /** The window that the last tap was on. */
    layer: Layer | null;
    /** The last tap was on the same control as the first. */
    isOnControl: boolean;
    /** The last tap was aimed at a window that an earlier one has opened. */
    isOnOpened: boolean;
    /** The deed that was refused last. */
    refused: string;
    /** A tap was on another control than the first, or on another row. */
    hasStrayed: boolean;
    /** What the taps before that one have ordered. */
    readonly deeds: Set<string>;
    /** What the first payment of the burst took. */
    price?: Prices;
}

/** How much a payment takes of each kind of money. */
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

/** A tap belongs to the burst if it is within so many points of the last one, ... */
const REACH = 64;
/** ... or so many if it is on another part of the same window, which the player may have aimed at, ... */
const PART_REACH = 24;
/** ... and if the finger was up for less than this. */
const REST_MS = 750;
/** The player has aimed at a window that he has just opened if his finger was up for so long before he taps there. */
const AIM_MS = 300;

/**
 * Refuses payments, and deeds that can't be undone, that the player can't have meant.
 *
 * A player who taps again and again at one place (a burst) has read only what his first tap was on. Meanwhile windows open and close under his
 * finger, and rows move up. Whatever his next taps hit, they may open, close and claim it. A payment is sent only if all of this holds:
 * - The tap is on the same control as the first one. Once a tap of the burst was on something else, or the row shows another thing, only
 *   requests that the burst has sent before are sent again.
 * - It takes no more premium money than the first payment of the burst, and no other currency.
 *
 * In a window that the burst has opened, the player may pay once. Since that may be a double tap, the first tap that would pay there is
 * refused, and the next one pays. He can't pay for what lay beneath a window that the burst has closed, nor say yes to a question that has just
 * come.
 *
 * `Message.send` calls `accept` for each payment. The price is known because a button that pays first checks the player's money, in the same
 * tap, by `MainCommon.CheckItemNum` or `CanBuy`; both call `notePrice`. `npm run ask -- hasty` looks for taps that get through.
 */
export class TapMeaning implements TouchWatch {
    static get Ins(): TapMeaning {
        return Ins(TapMeaning);
    }

    /** Why the last tap did not do what it should; empty if it did. */
    refusal: Refusal | '' = '';
    /** The game tells the player. */
    onRefused: (why: Refusal) => void = () => {};

    private burst: Burst | null = null;
    /** Number of the last tap. */
    private tap = 0;
    /** The money that listeners of this tap have checked. */
    private prices: Prices = new Map();
    private readonly subjects = new WeakMap<DisplayObject, Subject>();

    constructor(private readonly touch = player.touch) {}

    /**
     * Whether the tap that is being handled may do something that costs or can't be undone. If not, the player is told. `Message.send` asks
     * by itself. Code that changes something before it sends, or sends only after the tap, such as a run of steps, asks here first: without a
     * tap everything is accepted.
     * @param deed a name for it, the same for each time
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
        // If one tap sends several requests, the first decides for all.
        const wasTold = !!burst.price || (burst.refused === deed && !this.refusal);
        return wasTold ? '' : 'the tap before it has opened what it would pay for';
    }

    refuse(why: Refusal): void {
        this.refusal = why;
        this.onRefused(why);
    }

    /** Called when a listener checks whether the player has so much money. Nearly every button does before it pays. */
    notePrice(type: number, count: number): void {
        if (this.touch.tap) this.prices.set(type, Math.max(this.prices.get(type) ?? 0, count));
    }

    /** A window calls this when the control under the finger gets another meaning, such as the next question: the burst can't pay there. */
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

    /**
     * Whether a window has opened during the burst, so that the player can't have read it. If he has opened it himself, he has read it after
     * `REST_MS`; if it came by itself, only when the burst is over.
     */
    isUnread(layer: Layer): boolean {
        const isSeen = !layer.comesUnasked && this.touch.tapBegan >= layer.hearsFrom + REST_MS;
        return !!this.burst && this.burst.beganAt < layer.hearsFrom && !isSeen;
    }

    /** Whether a tap there would reach something now, and might pay. Plays wait for that. */
    hears(x: number, y: number): boolean {
        const time = getTimer(),
            object = this.touch.objectAt(x, y, time);
        return !!object && this.isSeen(object, time) && !this.follow(object, x, y, time).hasStrayed;
    }

    onDown(object: DisplayObject | null, x: number, y: number, time: number): void {
        this.burst = this.follow(object, x, y, time);
    }

    onLifted(x: number, y: number, time: number): void {
        if (this.burst) {
            this.burst.x = x;
            this.burst.y = y;
            this.burst.liftedAt = time;
        }
        this.tap = this.touch.tap;
        this.refusal = '';
        this.prices = new Map();
    }

    /** After scrolling or dragging the player aims anew. */
    onDragged(): void {
        this.burst = null;
    }

    /** The burst after a finger has come down there: the last one goes on, or a new one begins. */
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
        // The last tap has closed its window: the player doesn't mean what lay beneath, not even if his first tap was on it.
        const first = layer !== burst.layer && burst.layer?.isOver ? null : burst.control,
            isOnControl = isSame(control, first),
            isOpened = !!layer && layer.hearsFrom > burst.beganAt && !layer.comesUnasked;
        return {
            ...burst,
            ...now,
            control: first,
            isOnControl,
            isOnOpened: !!first && isOpened && time - burst.liftedAt >= AIM_MS,
            // The same control may stand in a row that has moved up.
            hasStrayed: burst.hasStrayed || !isOnControl || control?.data !== first?.data,
        };
    }
}

function controlOf(object: DisplayObject, layer: Layer | null): Control {
    const { _skin, _label = '' } = object as { _skin?: object; _label?: string };
    // The numbers on a button, such as its price, may change from tap to tap.
    return { object, layer, skin: _skin?.constructor, label: _label.replace(/\d+/g, ''), data: dataOf(object) };
}

/** The data of the list row that holds an object. */
function dataOf(object: DisplayObject | null): unknown {
    while (object && !('itemIndex' in object)) object = object.parent;
    return (object as { data?: unknown } | null)?.data;
}

/** On the map everything moves, so all of it counts as one control. In a window a list may have made the same button anew. */
const isSame = (a: Control | null, b: Control | null) =>
    !!a && !!b && a.layer === b.layer && (!a.layer || (a.label === b.label && (a.object === b.object || (!!a.skin && a.skin === b.skin))));
