import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

/** The gifts that a daily package shows from a server day on. */
export class s_daily_gift_item extends RowOf({ id: 0, recharge_type: 0, open_day: 0, show_gift: 0, show_gift2: 0 }) {}

export class s_daily_gift extends KeyTable(s_daily_gift_item) {
    static get Ins(): s_daily_gift {
        return Ins(s_daily_gift);
    }

    /** Day, recharge package. */
    private readonly giftDicInfo = this.rowBy('open_day', 'recharge_type');

    /** The rows of the latest day up to the given one. */
    QueryGifts(day: number): Dic<Row> | undefined {
        const from = Object.keys(this.giftDicInfo).findLast(key => Number(key) <= day);
        return from === undefined ? undefined : this.giftDicInfo[from];
    }

    QueryByOpenDay(day: number, rechargeType: number): s_daily_gift_item | undefined {
        return this.view(this.QueryGifts(day)?.[rechargeType]);
    }
}
