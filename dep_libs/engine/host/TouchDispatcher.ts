import type { DisplayObject } from '../display/DisplayObject';
import type { Stage } from '../display/Stage';
import { TouchEvent } from '../events/TouchEvent';
import { getTimer } from '../time/FrameLoop';

interface Touch {
    target: DisplayObject;
    beginX: number;
    beginY: number;
    moved: boolean;
}

/** A finger may stray this far and still tap what it began on. */
const TAP_SLOP = 10;

/** Turns presses of the host into touch events, at once, inside the host's own event. */
export class TouchDispatcher {
    private touches = new Map<number, Touch>();
    private taps = 0;
    /** Number of the lifted finger that the code answers now; 0 for none. */
    tap = 0;

    constructor(private stage: Stage) {}

    private deafUntil = 0;

    /** What a finger aims at has just gone by itself: for a moment it touches nothing, least of all what lay behind. */
    pause(ms: number): void {
        this.deafUntil = getTimer() + ms;
    }

    get isPaused(): boolean {
        return getTimer() < this.deafUntil;
    }

    begin(x: number, y: number, id: number): void {
        if (this.isPaused) return;
        if (this.touches.size >= this.stage.maxTouches) return;
        const target = this.stage.hitTest(x, y);
        this.touches.set(id, { target, beginX: x, beginY: y, moved: false });
        target.dispatchEvent(new TouchEvent(TouchEvent.BEGIN, x, y, id));
    }

    move(x: number, y: number, id: number): void {
        const touch = this.touches.get(id);
        if (!touch) return;
        touch.moved ||= Math.hypot(x - touch.beginX, y - touch.beginY) >= TAP_SLOP;
        this.stage.hitTest(x, y).dispatchEvent(new TouchEvent(TouchEvent.MOVE, x, y, id));
    }

    end(x: number, y: number, id: number): void {
        const touch = this.touches.get(id);
        if (!touch) return;
        this.touches.delete(id);
        const under = this.stage.hitTest(x, y);
        const began = touch.target;
        this.tap = ++this.taps;
        try {
            under.dispatchEvent(new TouchEvent(TouchEvent.END, x, y, id));
            const isTap = under === began || (!touch.moved && began._stage);
            began.dispatchEvent(new TouchEvent(isTap ? TouchEvent.TAP : TouchEvent.RELEASE_OUTSIDE, x, y, id));
        } finally {
            this.tap = 0;
        }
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
