import { Ins } from '#core';
import { GroomTable } from '#game';

/** Amulet skills recommended for god mercenaries. */
export class Groom_hufu_skill extends GroomTable {
    static get Ins(): Groom_hufu_skill {
        return Ins(Groom_hufu_skill);
    }
}
