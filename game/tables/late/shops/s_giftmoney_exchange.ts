import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_giftmoney_exchange_item extends RowOf({
    id: 0,
    cost_emoney: 0,
    gift_money: 0,
    /** Gift money on top, the first time. */
    first_extra_award: 0,
}) {}

/** The offers that turn premium money into gift money, with ids from 1. */
export class s_giftmoney_exchange extends KeyTable(s_giftmoney_exchange_item) {
    static get Ins(): s_giftmoney_exchange {
        return Ins(s_giftmoney_exchange);
    }
}
