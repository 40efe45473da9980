/*
 * Turns touches into a value between minimum and maximum, and the value back into a place for the
 * thumb. A touch that begins on the slider puts capture listeners on the stage, so the drag goes
 * on outside the slider until the touch ends or the slider leaves the stage. Dragging uses the
 * inherited setter, and the thumb follows at the next layout.
 */
import type { Stage } from '../../display/Stage';
import { Event } from '../../events/Event';
import { TouchEvent } from '../../events/TouchEvent';
import { Range } from './Range';

/** A range whose part `thumb` the player drags. "change" fires on his changes. */
export abstract class Slider extends Range {
    private watched: Stage | null = null;

    constructor(private readonly upright: boolean) {
        super();
    }

    override _arrange(width: number, height: number): void {
        super._arrange(width, height);
        const t = this.thumbPart,
            part = (this._value - this._min) / (this._max - this._min || 1);
        // Upright, the minimum lies at the bottom: height 200, thumb 20 and part 0.25 give 180 *
        // 0.75 = 135.
        if (t && this.upright) t._place(t._x - t._originX, Math.round((height - t._h) * (1 - part)));
        else if (t) t._place(Math.round((width - t._w) * part), t._y - t._originY);
    }

    override _notify(event: Event, capture: boolean): void {
        if (!capture && event.type === TouchEvent.BEGIN && this._stage) {
            this.watched = this._stage;
            this.watched.addEventListener(TouchEvent.MOVE, this.drag, this, true);
            this.watched.addEventListener(TouchEvent.END, this.drop, this, true);
            this.drag(event as TouchEvent);
        }
        super._notify(event, capture);
    }

    private drag(e: TouchEvent): void {
        const p = this.globalToLocal(e.stageX, e.stageY),
            t = this.thumbPart,
            before = this._value;
        // Reverses `_arrange`, less half a thumb so that its middle meets the finger: x 55, width
        // 110 and thumb 10 give 50 / 100 = 0.5.
        const part = this.upright
            ? 1 - (p.y - (t?._h ?? 0) / 2) / (this._h - (t?._h ?? 0) || 1)
            : (p.x - (t?._w ?? 0) / 2) / (this._w - (t?._w ?? 0) || 1);
        const step = this.snapInterval,
            value = this._min + Math.max(0, Math.min(1, part)) * (this._max - this._min);
        // Steps count from the minimum, not from zero: minimum 5, step 10 and value 22 give 5 + 2
        // * 10 = 25.
        this.value = step > 0 ? this._min + Math.round((value - this._min) / step) * step : value;
        if (this._value !== before) this.dispatchEventWith(Event.CHANGE);
    }

    private drop(): void {
        this.watched?.removeEventListener(TouchEvent.MOVE, this.drag, this, true);
        this.watched?.removeEventListener(TouchEvent.END, this.drop, this, true);
        this.watched = null;
    }

    override _left(): void {
        // Without this, a slider removed in mid-drag would stay registered on the stage.
        this.drop();
        super._left();
    }
}
