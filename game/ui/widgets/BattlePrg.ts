import { Image } from '#engine';

/** A picture that is a bar by its width. */
export class BattlePrg extends Image {
    /** Width of the full bar. */
    orgWidth = 0;

    /** In percent. */
    set value(v: number) {
        this.width = (this.orgWidth * v) / 100;
    }

    /** The width that the skin gives is that of the full bar; called once, before the first value. */
    LogWidth(): void {
        this.orgWidth = this.width;
    }
}
