import type { DisplayObject } from '../display/DisplayObject';
import { Shape } from '../display/Shape';
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { TAP_SLOP } from '../host/TouchDispatcher';
import { Tween } from '../tween/Tween';
import { Component } from './Component';
import { CONTENT_RESIZED, type Group } from './Group';

/** The speed of a throw is that of the finger's last ms, and at most so many points per ms. */
const SPEED = { ms: 100, most: 8 };
const WHEEL_MS = 150;
/** Time in ms in which a throw loses most of its speed. */
const THROW_DECAY = 325;
/** A finger that comes down on thrown content this close to where it will rest means what it touches. */
const NEARLY_RESTS = 8;
const BOUNCE = 300;
/** Time in ms in which a tapped tab comes out of the edge. */
const REVEAL = 200;
/** The mark beside the right edge. It shows once more than `slack` is out of sight. */
const THUMB = { gap: 2, width: 6, shortest: 36, slack: 12, color: 0xb8741c, alpha: 0.75 };

/** Slows down as a thrown thing does. */
const glide = (t: number) => (1 - Math.exp(-4 * t)) / (1 - Math.exp(-4));

type Way = 'scrollH' | 'scrollV';

/** The scroller that has taken a finger over: it touches nothing else. */
const taken = new Map<number, Scroller>();

/** Lets the player drag and throw its `viewport`. */
export class Scroller extends Component {
    /** The player begins to scroll. */
    static readonly CHANGE_START = 'changeStart';
    /** The content has come to rest. */
    static readonly CHANGE_END = 'changeEnd';

    /** "auto" scrolls while the content is larger than the view, "on" always, "off" never. */
    scrollPolicyH = 'auto';
    scrollPolicyV = 'auto';
    /** Whether the content may be drawn beyond its ends. */
    bounces = true;
    /** Whether a mark beside it tells that there is more above or below. */
    showsThumb = true;

    _viewport: Group | null = null;
    /** Where each finger on it came down, or was last since one of them scrolls. */
    private readonly fingers = new Map<number, TouchEvent>();
    /** The one that scrolls; -1 for none. */
    private finger = -1;
    /** It notifies the pressed objects that it takes over their touches. */
    private isTaking = false;
    private watched: Stage | null = null;
    private beginX = 0;
    private beginY = 0;
    private beginH = 0;
    private beginV = 0;
    /** Where that finger was lately: time, x, y. */
    private trail: [number, number, number][] = [];
    private readonly throws = new Map<Way, Tween<Group>>();
    /** Where the content will come to rest that the player has thrown. */
    private readonly thrownTo = new Map<Way, number>();
    /** Where the wheel sends the content: its next turn goes on from there. */
    private wheelTo: { scrollH: number; scrollV: number } | null = null;
    private readonly thumbShape = new Shape();
    private thumbLength = 0;

    constructor() {
        super();
        this._node.addChild(this.thumbShape._node);
        this._ownNodes = 1;
        this.addEventListener(CONTENT_RESIZED, this.placeThumb, this);
        this.addEventListener(Event.WHEEL, this.turned, this);
    }

    /** The group that is scrolled. */
    get viewport(): Group | null {
        return this._viewport;
    }
    set viewport(v: Group | null) {
        const old = this._viewport;
        if (v === old) return;
        if (old) {
            this.stopAnimation();
            old._scroller = null;
            old.scrollEnabled = false;
            this.removeChild(old);
        }
        this._viewport = v ?? null;
        if (!v) return;
        v._scroller = this;
        v.scrollEnabled = true;
        this.addChildAt(v, 0);
    }

    private get isDragging(): boolean {
        return this.finger >= 0;
    }

    /** Dragged or thrown at this moment. */
    get isMoving(): boolean {
        return this.isDragging || this.runningThrows > 0;
    }

    /** Stops a running throw where it is. */
    stopAnimation(): void {
        for (const t of this.throws.values()) t.remove();
        this.throws.clear();
        this.thrownTo.clear();
        this.wheelTo = null;
    }

    /** Moves the content to a position in a time of ms, wherever it is thrown at present. */
    throwH(position: number, duration = 500): void {
        this.throwTo('scrollH', [position, duration, glide]);
    }

    throwV(position: number, duration = 500): void {
        this.throwTo('scrollV', [position, duration, glide]);
    }

    private throwTo(way: Way, ...steps: [to: number, ms: number, ease: (t: number) => number][]): void {
        const view = this._viewport;
        if (!view) return;
        this.throws.get(way)?.remove();
        this.thrownTo.delete(way);
        this.wheelTo = null;
        const tween = Tween.get(view);
        for (const [to, ms, ease] of steps) tween.to({ [way]: to }, ms, ease);
        tween.call(this.rested, this);
        this.throws.set(way, tween);
    }

    /** The player has thrown it, and it still moves under his eyes. */
    private get glides(): boolean {
        return [...this.thrownTo].some(
            ([way, end]) => this.throws.get(way)?.isPlaying && Math.abs(end - this._viewport![way]) > NEARLY_RESTS,
        );
    }

    private get runningThrows(): number {
        return [...this.throws.values()].filter(t => t.isPlaying).length;
    }

    private rested(): void {
        // The tween that calls this is still playing.
        if (this.runningThrows > 1) return;
        this.throws.clear();
        this.wheelTo = null;
        this.settle();
    }

    /** The viewport stands elsewhere. */
    _scrolled(): void {
        this.placeThumb();
        this.dispatchEventWith(Event.CHANGE);
    }

    override _measure(): void {
        this._contentW = this._viewport?._ownW ?? 0;
        this._contentH = this._viewport?._ownH ?? 0;
    }

    override _arrange(width: number, height: number): void {
        this._viewport?._setBox(width, height);
        this._viewport?._place(0, 0);
        this.placeThumb();
    }

    private placeThumb(): void {
        const { _viewport: view, _h: height, thumbShape: thumb } = this,
            shows = view && this.showsThumb && this.canV && this.rangeV > THUMB.slack && height > THUMB.shortest,
            length = shows ? Math.round(Math.max(THUMB.shortest, (height * height) / view.contentHeight)) : 0;
        if (length !== this.thumbLength) {
            this.thumbLength = length;
            const pen = thumb.graphics.clear();
            if (length) pen.beginFill(THUMB.color, THUMB.alpha).drawRoundRect(0, 0, THUMB.width, length, THUMB.width, THUMB.width);
        }
        if (!shows) return;
        thumb.x = this._w + THUMB.gap;
        thumb.y = (height - length) * Math.max(0, Math.min(1, view.scrollV / this.rangeV));
    }

    // Dragging

    private get rangeH(): number {
        return Math.max(0, this._viewport!.contentWidth - this._w);
    }
    private get rangeV(): number {
        return Math.max(0, this._viewport!.contentHeight - this._h);
    }
    private get canH(): boolean {
        return this.scrollPolicyH === 'on' || (this.scrollPolicyH !== 'off' && this.rangeH > 0);
    }
    private get canV(): boolean {
        return this.scrollPolicyV === 'on' || (this.scrollPolicyV !== 'off' && this.rangeV > 0);
    }

    /** The wheel moves what a drag would. */
    private turned(e: Event): void {
        const [h, v] = e.data as [number, number],
            view = this._viewport;
        if (!view || this.isDragging || !((h && this.canH) || (v && this.canV))) return;
        e.preventDefault();
        e.stopPropagation();
        const [sx, sy] = this.scale(),
            from = this.wheelTo ?? view,
            to = {
                scrollH: this.canH ? Math.max(0, Math.min(this.rangeH, from.scrollH + h / sx)) : view.scrollH,
                scrollV: this.canV ? Math.max(0, Math.min(this.rangeV, from.scrollV + v / sy)) : view.scrollV,
            };
        if (!this.isMoving) this.dispatchEventWith(Scroller.CHANGE_START);
        this.stopAnimation();
        for (const way of ['scrollH', 'scrollV'] as const) this.throwTo(way, [to[way], WHEEL_MS, glide]);
        this.wheelTo = to;
    }

    override _notify(event: Event, capture: boolean): void {
        if (capture && event instanceof TouchEvent) {
            if (event.type === TouchEvent.BEGIN) this.touched(event);
            else if (event.type === TouchEvent.TAP) {
                if (taken.get(event.touchPointID) === this) {
                    event.stopPropagation();
                    event.preventDefault();
                    return;
                }
                this.reveal(event.target as DisplayObject);
            }
        }
        super._notify(event, capture);
    }

    /** A tab or a cell that was tapped while the left or right edge cuts it off comes into view. */
    private reveal(tapped: DisplayObject): void {
        const view = this._viewport;
        if (!view || !this.canH) return;
        let cell: DisplayObject | null = tapped;
        while (cell && cell._parent !== view) cell = cell._parent;
        if (!cell || cell.width >= this._w) return;
        const left = cell.x - view._scrollH,
            way = Math.min(left, 0) + Math.max(left + cell.width - this._w, 0);
        if (way) this.throwH(Math.max(0, Math.min(this.rangeH, view._scrollH + way)), REVEAL);
    }

    private touched(e: TouchEvent): void {
        const id = e.touchPointID;
        taken.delete(id);
        // The end of that finger's last touch was never dispatched.
        this.letGo(id);
        if (!this._viewport || !this._stage) return;
        // It stops the content, or scrolls with another one: what lies under it isn't meant.
        if (this.isDragging || this.glides) {
            taken.set(id, this);
            e.stopPropagation();
        }
        this.stopAnimation();
        this.fingers.set(id, e);
        if (this.watched) return;
        this.watched = this._stage;
        // The finger may leave the scroller; and of two nested ones the inner decides first.
        let depth = 0;
        for (let p = this._parent; p; p = p._parent) depth++;
        this.watched.addEventListener(TouchEvent.MOVE, this.moved, this, true, depth);
        this.watched.addEventListener(TouchEvent.END, this.released, this, true, depth);
        this.watched.addEventListener(TouchEvent.CANCEL, this.cancelled, this, true, depth);
    }

    private moved(e: TouchEvent): void {
        const view = this._viewport,
            id = e.touchPointID,
            from = this.fingers.get(id);
        if (!from || !view) return;
        const holder = taken.get(id);
        if (holder && holder !== this && holder.finger === id) return this.letGo(id);
        // Another finger may rest on the content, as that of the hand that holds the phone.
        if (id !== this.finger && (!this.isDragging || e.time - this.trail.at(-1)![0] > SPEED.ms)) {
            const dx = e.stageX - from.stageX,
                dy = e.stageY - from.stageY,
                along = (a: number, b: number, can: boolean) => can && Math.abs(a) >= TAP_SLOP && Math.abs(a) >= Math.abs(b);
            if (!along(dx, dy, this.canH) && !along(dy, dx, this.canV)) return;
            this.take(e, from);
        }
        this.fingers.set(id, e);
        if (id !== this.finger) return;
        this.trail.push([e.time, e.stageX, e.stageY]);
        while (e.time - this.trail[1]![0] > SPEED.ms) this.trail.shift();
        const [sx, sy] = this.scale();
        if (this.canH) view.scrollH = this.held(this.beginH - (e.stageX - this.beginX) / sx, this.rangeH);
        if (this.canV) view.scrollV = this.held(this.beginV - (e.stageY - this.beginY) / sy, this.rangeV);
    }

    /** A finger begins to scroll; the others on it then touch nothing either. */
    private take(e: TouchEvent, from: TouchEvent): void {
        this.stopAnimation();
        this.finger = e.touchPointID;
        // A tap that strays a little moves nothing, or the content would jump.
        const within = (way: number) => Math.max(-TAP_SLOP, Math.min(TAP_SLOP, way));
        this.beginX = from.stageX + within(e.stageX - from.stageX);
        this.beginY = from.stageY + within(e.stageY - from.stageY);
        this.beginH = this._viewport!._scrollH;
        this.beginV = this._viewport!._scrollV;
        this.trail = [[from.time, from.stageX, from.stageY]];
        this.isTaking = true;
        for (const [id, { target }] of this.fingers) {
            if (taken.get(id) === this) continue;
            taken.set(id, this);
            target!.dispatchEvent(new TouchEvent(TouchEvent.CANCEL, e.stageX, e.stageY, id));
        }
        this.isTaking = false;
        this.dispatchEventWith(Scroller.CHANGE_START);
    }

    /** Beyond its ends the content follows a third of the way. */
    private held(position: number, range: number): number {
        if (position < 0) return this.bounces ? position / 3 : 0;
        return position > range ? range + (this.bounces ? (position - range) / 3 : 0) : position;
    }

    private scale(): [number, number] {
        const m = this.getStageMatrix();
        return [Math.hypot(m.a, m.b) || 1, Math.hypot(m.c, m.d) || 1];
    }

    private released(e: TouchEvent): void {
        const id = e.touchPointID;
        if (!this.fingers.has(id)) return;
        const wasDragging = id === this.finger,
            wasTaken = taken.get(id) === this;
        if (wasTaken) {
            e.stopPropagation();
            e.preventDefault();
        }
        this.letGo(id);
        if (this.isDragging) return;
        if (!wasTaken) return this.bringBack();
        if (!wasDragging) return this.settle();
        const [speedH, speedV] = this.speedAt(e.time);
        const thrown = [this.canH && this.fling('scrollH', speedH, this.rangeH), this.canV && this.fling('scrollV', speedV, this.rangeV)];
        if (!thrown.includes(true)) this.settle();
    }

    /** In points per ms, as the finger is lifted. */
    private speedAt(time: number): [number, number] {
        const { trail } = this,
            first = trail.findIndex(([then]) => time - then <= SPEED.ms);
        // It rested before it left.
        if (first < 0) return [0, 0];
        const [began, fromX, fromY] = trail[Math.max(0, Math.min(first, trail.length - 2))]!,
            [, toX, toY] = trail.at(-1)!,
            [sx, sy] = this.scale(),
            speed = (way: number) => Math.max(-SPEED.most, Math.min(SPEED.most, way / Math.max(1, time - began)));
        return [speed((fromX - toX) / sx), speed((fromY - toY) / sy)];
    }

    /** Throws one way with a speed in points per ms, and back from beyond the ends; false when it stands well already. */
    private fling(way: Way, speed: number, range: number): boolean {
        const at = this._viewport![way],
            isBeyond = at < 0 || at > range,
            end = isBeyond ? at : at + speed * THROW_DECAY,
            edge = Math.max(0, Math.min(range, end));
        if (isBeyond) this.throwTo(way, [edge, BOUNCE, glide]);
        else if (Math.abs(speed) < 0.05) return false;
        else if (end === edge) this.throwTo(way, [end, THROW_DECAY * 3, glide]);
        else {
            const beyond = this.bounces ? edge + Math.max(-60, Math.min(60, (end - edge) / 3)) : edge;
            const time = Math.max(100, Math.min(THROW_DECAY, Math.abs((beyond - at) / speed)));
            this.throwTo(way, [beyond, time, t => t * (2 - t)], [edge, beyond === edge ? 0 : BOUNCE, glide]);
        }
        this.thrownTo.set(way, edge);
        return true;
    }

    /** Comes to rest, but not where shorter content has left the view empty. */
    private settle(): void {
        this.bringBack();
        if (!this.throws.size) this.dispatchEventWith(Scroller.CHANGE_END);
    }

    /** A touch may have stopped a throw beyond the ends. */
    private bringBack(): void {
        const view = this._viewport;
        if (!view) return;
        if (view._scrollH < 0 || view._scrollH > this.rangeH) this.fling('scrollH', 0, this.rangeH);
        if (view._scrollV < 0 || view._scrollV > this.rangeV) this.fling('scrollV', 0, this.rangeV);
    }

    /** Another scroller took the finger over, or the host lost it. */
    private cancelled(e: TouchEvent): void {
        const id = e.touchPointID;
        if (this.isTaking || !this.fingers.has(id)) return;
        const wasDragging = id === this.finger;
        this.letGo(id);
        if (this.isDragging) return;
        if (wasDragging) this.settle();
        else this.bringBack();
    }

    private letGo(id: number): void {
        this.fingers.delete(id);
        if (id === this.finger) this.finger = -1;
        if (this.fingers.size) return;
        this.watched?.removeEventListener(TouchEvent.MOVE, this.moved, this, true);
        this.watched?.removeEventListener(TouchEvent.END, this.released, this, true);
        this.watched?.removeEventListener(TouchEvent.CANCEL, this.cancelled, this, true);
        this.watched = null;
    }

    override _left(): void {
        for (const id of this.fingers.keys()) this.letGo(id);
        this.stopAnimation();
        // What comes back begins anew.
        if (this._viewport) this._viewport.scrollH = this._viewport.scrollV = 0;
        super._left();
    }
}
