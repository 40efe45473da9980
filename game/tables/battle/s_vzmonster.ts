/*
 * Offers one shared table whose behaviour comes entirely from `AsyncTable`.
 */
import { Ins } from '#core';
import { AsyncTable } from '#game';

/** Monsters of single battles. */
export class s_vzmonster extends AsyncTable {
    static get Ins(): s_vzmonster {
        return Ins(s_vzmonster);
    }
}
