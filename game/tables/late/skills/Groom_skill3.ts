import { Ins } from '#core';
import { GroomTable } from '#game';

/** Race skills recommended for god mercenaries. */
export class Groom_skill3 extends GroomTable {
    static get Ins(): Groom_skill3 {
        return Ins(Groom_skill3);
    }
}
