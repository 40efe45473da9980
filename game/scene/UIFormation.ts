import { Tween } from '#engine';
import { UIMovedEffect } from '#game';

const PULSE_MS = 800;

/** A formation that pulses on a window. */
export class UIFormation extends UIMovedEffect {
    protected move(): void {
        Tween.get(this.ani, { loop: true, override: true })
            .to({ scaleX: 0.9, scaleY: 0.9 }, PULSE_MS, 'sineOut')
            .to({ scaleX: 1, scaleY: 1 }, PULSE_MS, 'sineIn');
    }
}
