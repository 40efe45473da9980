import { FR_NOR, SpdLayer } from '#core';

/** A layer of the map. */
export class NorLayer extends SpdLayer {
    static override rate = FR_NOR;
}
