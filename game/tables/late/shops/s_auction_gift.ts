import { Ins } from '#core';
import { BsnsSerInfoMgr, RowOf, TableOf, valuesOf } from '#game';

export class s_auction_gift_item extends RowOf({
    id: 0,
    begin_day: 0,
    end_day: 0,
    /** A line of the window, with all gifts of the type. */
    type: 0,
    gift_id: 0,
    num: 0,
    rate: 0,
}) {}

/** Gifts that the auction of the family race offers, by the server's open day. */
export class s_auction_gift extends TableOf(s_auction_gift_item) {
    static get Ins(): s_auction_gift {
        return Ins(s_auction_gift);
    }

    private readonly types = this.rowsBy('type');

    GetItemByType(type: number): s_auction_gift_item | undefined {
        return this.view(this.types[type]?.[0]);
    }

    /** Gifts of each type that has begun, by type. */
    GetTypeGift(day = BsnsSerInfoMgr.Ins.OpenDay): number[][] {
        return valuesOf(this.types)
            .filter(([first]) => this.look(first).begin_day <= day)
            .map(rows => rows.map(row => this.look(row).gift_id));
    }
}
