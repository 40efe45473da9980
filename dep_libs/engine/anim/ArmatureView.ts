import type { Rectangle } from '../base/geometry';
import { DisplayObject } from '../display/DisplayObject';
import type { SpriteSheet } from '../display/SpriteSheet';
import { Event } from '../events/Event';
import { frameLoop } from '../time/FrameLoop';
import { Armature } from './Armature';
import { joinClock, leaveClock } from './clock';
import type { ArmatureData } from './Skeleton';

/** Shows a skeletal figure and plays it while it is on the stage. "complete" follows the last play. */
export class ArmatureView extends DisplayObject {
    _armature: Armature | null = null;

    /** The figure shown; null until the factory has built one into this view. */
    get armature(): Armature | null {
        return this._armature;
    }

    /** Takes a figure in the place of the present one. */
    _install(data: ArmatureData, rate: number, sheet: SpriteSheet): void {
        this._empty();
        this._armature = new Armature(data, rate, sheet, this._node);
        this._armature.animation.onChange = () => this._follow();
    }

    /** Lets go of the figure; the view can take another. */
    dispose(): void {
        this._empty();
    }

    _empty(): void {
        const armature = this._armature;
        this._armature = null;
        leaveClock(this);
        if (armature) armature.animation.onChange = () => {};
        armature?.dispose();
    }

    _follow(): void {
        const armature = this._armature!;
        armature.pose();
        if (armature.animation.isPlaying && this._onStage) joinClock(this);
        else leaveClock(this);
    }

    _advance(dt: number): void {
        const armature = this._armature!,
            done = armature.animation.advance(dt);
        if (done || !frameLoop.isCatchingUp) armature.pose();
        if (!done) return;
        leaveClock(this);
        this.dispatchEventWith(Event.COMPLETE);
    }

    override _contentBounds(out: Rectangle): Rectangle {
        return this._armature ? this._armature.bounds(out) : out.setTo(0, 0, 0, 0);
    }

    override _entered(): void {
        if (this._armature?.animation.isPlaying) joinClock(this);
        super._entered();
    }

    override _left(): void {
        leaveClock(this);
        super._left();
    }
}
