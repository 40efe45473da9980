import { BattleShow } from '#game';

/** The part of the show after which the fighters are placed behind the picture. */
const TURNING_POINT = 0.618;

/** The map comes closer and fades. */
export class BattleStart extends BattleShow {
    protected animate(done: number): void {
        this.bitmap.scaleX = this.bitmap.scaleY = 1 + 0.2 * done;
        this.bitmap.alpha = 1 - 0.8 * done;
        if (done >= TURNING_POINT) this.OnCB();
    }
}
