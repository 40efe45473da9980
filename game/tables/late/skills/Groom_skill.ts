import { Ins } from '#core';
import { GroomTable } from '#game';

/** Talent skills recommended for god mercenaries. */
export class Groom_skill extends GroomTable {
    static get Ins(): Groom_skill {
        return Ins(Groom_skill);
    }
}
