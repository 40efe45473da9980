import type { Rectangle } from '../base/geometry';
import { DisplayObject } from '../display/DisplayObject';
import { Container, Sprite, Texture as PixiTexture } from '../display/pixi';
import { Event } from '../events/Event';
import { joinClock, leaveClock } from './clock';
import type { ClipFrame, MovieClipData } from './MovieClipData';

/**
 * Plays a clip on the stage, shown or hidden; off the stage it stands still. Frames count from 1. After the last play it
 * rests on its last frame and sends "complete" once.
 */
export class MovieClip extends DisplayObject {
    _data: MovieClipData | null = null;
    _frame = 0;
    _shown: ClipFrame | null = null;
    _rate = 0;
    /** Time since the present frame came up. */
    _passed = 0;
    /** Plays left; negative is without end. */
    _plays = 0;
    _playing = false;

    override _createNode(): Container {
        return new Sprite(PixiTexture.EMPTY);
    }

    /** What is shown; new data start at their first frame. */
    get data(): MovieClipData | null {
        return this._data;
    }
    set data(v: MovieClipData | null) {
        this._data = v?.frames.length ? v : null;
        this._rate = v?.frameRate ?? 0;
        this._halt();
        this._show(1);
    }

    get frameRate(): number {
        return this._rate;
    }
    set frameRate(v: number) {
        this._rate = v;
    }

    get currentFrame(): number {
        return this._frame;
    }
    get totalFrames(): number {
        return this._data?.frames.length ?? 0;
    }
    get isPlaying(): boolean {
        return this._playing;
    }

    /** The picture shown and its place in the clip's space; null without data. */
    get frame(): ClipFrame | null {
        return this._shown;
    }

    /** @param count plays until it rests; negative is without end, 0 plays once */
    gotoAndPlay(frame = 1, count = -1): void {
        this._show(frame);
        if (!this._data) return;
        this._plays = count || 1;
        this._passed = 0;
        this._playing = true;
        if (this._onStage) joinClock(this);
    }

    gotoAndStop(frame: number): void {
        this._halt();
        this._show(frame);
    }

    stop(): void {
        this._halt();
    }

    _halt(): void {
        this._playing = false;
        leaveClock(this);
    }

    _advance(dt: number): void {
        if (!(this._rate > 0)) return;
        const span = 1000 / this._rate;
        this._passed += dt;
        // A little less than a whole frame counts as one, or sums of fractions would fall behind.
        const steps = Math.floor(this._passed / span + 1e-6);
        if (!steps) return;
        this._passed = Math.max(0, this._passed - steps * span);
        const total = this._data!.frames.length,
            at = this._frame - 1 + steps,
            turns = Math.floor(at / total);
        if (turns && this._plays > 0 && (this._plays -= turns) <= 0) {
            this._halt();
            this._show(total);
            this.dispatchEventWith(Event.COMPLETE);
        } else this._show((at % total) + 1);
    }

    _show(frame: number): void {
        const frames = this._data?.frames;
        this._frame = frames ? Math.min(frames.length, Math.max(1, Math.trunc(frame) || 1)) : 0;
        const now = frames?.[this._frame - 1] ?? null,
            before = this._shown;
        if (now === before) return;
        this._shown = now;
        (this._node as Sprite).texture = now?.texture._pixi ?? PixiTexture.EMPTY;
        if (now?.x === before?.x && now?.y === before?.y) return;
        this._applyPivot();
        if (this._clip) this._applyClip();
    }

    // The drawing node begins at the picture's corner, not at the corner of the clip's space.

    override _applyPivot(): void {
        super._applyPivot();
        const f = this._shown;
        if (f) this._node.pivot.set(this._node.pivot.x - f.x, this._node.pivot.y - f.y);
    }

    override _applyClip(): void {
        super._applyClip();
        const c = this._clip,
            f = this._shown;
        if (c && f) c.setTo(c.x - f.x, c.y - f.y, c.width, c.height);
    }

    override _contentBounds(out: Rectangle): Rectangle {
        const f = this._shown;
        return f ? out.setTo(f.x, f.y, f.texture.width, f.texture.height) : out.setTo(0, 0, 0, 0);
    }

    override _entered(): void {
        if (this._playing) joinClock(this);
        super._entered();
    }

    override _left(): void {
        leaveClock(this);
        super._left();
    }
}
