/*
 * Adds only the shared instance to the lookup that it inherits.
 */
import { Ins } from '#core';
import { PlainLookInfo } from '#game';

/** Maids by card. */
export class maid_info extends PlainLookInfo {
    static get Ins(): maid_info {
        return Ins(maid_info);
    }
}
