import { Ins } from '#core';
import { WndTopLayer1 } from '#game';

/** The next layer above that. */
export class WndTopLayer2 extends WndTopLayer1 {
    static override get Ins(): WndTopLayer2 {
        return Ins(WndTopLayer2);
    }
}
