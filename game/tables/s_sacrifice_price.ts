import { Ins } from '#core';

/** Prices that rise with each purchase. */
export class s_sacrifice_price {
    static get Ins(): s_sacrifice_price { return Ins(s_sacrifice_price); }

    QueryPrice(_type: number, _bought: number): number { return 0; }
}
