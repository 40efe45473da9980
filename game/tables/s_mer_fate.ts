/*
 * Looks up a bond by card type, related type and level, and yields undefined for all of them.
 */
import { Ins } from '#core';
import { RowOf } from '#game';

export class s_mer_fate_item extends RowOf({ id: 0 }) { }

/** Bonds between cards. */
export class s_mer_fate {
    static get Ins(): s_mer_fate { return Ins(s_mer_fate); }

    GetMerFateRlativeDic(_cardType: number, _relativeType: number, _lev = 1): s_mer_fate_item | undefined { return undefined; }
}
