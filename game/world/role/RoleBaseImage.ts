import { Image } from '#engine';

const SIZE = 130;
/** The picture lies flat on the ground. */
const FLAT = 0.45;
/** Of 100 steps, in a ms. */
const PACE = 0.05;

/** The picture that pulses under a pet. */
export class RoleBaseImage extends Image {
    private baseImgVal = 0;
    /** 1 while it grows, -1 while it shrinks. */
    private baseImgScale = 1;

    constructor() {
        super();
        this.width = this.height = SIZE;
        this.anchorOffsetX = this.anchorOffsetY = SIZE / 2;
        this.visible = this.touchEnabled = false;
        this.pulse(0);
    }

    pulse(dt: number): void {
        const phase = (this.baseImgVal = Math.min(100, Math.max(0, this.baseImgVal + this.baseImgScale * dt * PACE)));
        if (phase === 0 || phase === 100) this.baseImgScale = phase ? -1 : 1;
        this.scaleX = 0.8 + 0.002 * phase;
        this.scaleY = this.scaleX * FLAT;
        this.alpha = 0.5 + 0.005 * phase;
    }
}
