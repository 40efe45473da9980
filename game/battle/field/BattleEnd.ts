import { BattleShow } from '#game';

/** The field fades over the map that returns. */
export class BattleEnd extends BattleShow {
    protected animate(done: number): void {
        this.bitmap.alpha = 1 - done;
        this.OnCB();
    }
}
