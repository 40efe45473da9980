/*
 * While on a stage, copies the stage's width and height into its own, once on entering and again
 * at each resize.
 */
import type { Stage } from '../display/Stage';
import { Event } from '../events/Event';
import { Group } from './Group';

/** A group that always fills the stage. */
export class UILayer extends Group {
    private filled: Stage | null = null;

    private fill(): void {
        const stage = this.filled;
        if (!stage) return;
        this.width = stage.stageWidth;
        this.height = stage.stageHeight;
    }

    override _entered(): void {
        this.filled = this._stage;
        this.filled?.addEventListener(Event.RESIZE, this.fill, this);
        // Sized ahead of the base call, so work done on entering already finds the stage's size.
        this.fill();
        super._entered();
    }

    override _left(): void {
        this.filled?.removeEventListener(Event.RESIZE, this.fill, this);
        this.filled = null;
        super._left();
    }
}
