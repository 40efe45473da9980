/*
 * Finds a step by group and order, and tells from the server's offer whether it is bought, ready
 * to claim or done. These tests first match the offer to the row, so an offer for another step, or
 * none, gives false.
 */
import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** What the server says of an offer. */
interface Offer {
    group: number;
    order: number;
    isBuy: unknown;
    isGot: unknown;
}

/** A step of a group of offers. */
export class s_surprise_gift_item2 extends RowOf({
    id: 0,
    group: 0,
    order: 0,
    limit_type: 0,
    limit_term: 0,
    limit_value: 0,
    pkg: 0,
    rmb_id: 0,
    last_duration: 0,
    entry: 0,
    origin_price: 0,
    title_img: '',
}) {
    isPurchased(offer: Offer | null | undefined): boolean {
        return this.isOf(offer) && !!offer.isBuy;
    }

    canGet(offer: Offer | null | undefined): boolean {
        // The assertion holds because isPurchased is true only for an offer that exists.
        return this.isPurchased(offer) && !offer!.isGot;
    }

    /**
     * Once isGot is set, canGet turns false and this turns true.
     */
    isDone(offer: Offer | null | undefined): boolean {
        return this.isOf(offer) && !!offer.isGot;
    }

    private isOf(offer: Offer | null | undefined): offer is Offer {
        // A missing offer fails the first comparison, so offer.order is never read on null.
        return offer?.group === this.group && offer.order === this.order;
    }
}

export class s_gm_fragment_onsale extends TableOf(s_surprise_gift_item2) {
    static get Ins(): s_gm_fragment_onsale {
        return Ins(s_gm_fragment_onsale);
    }

    private readonly _groupOrderMap = this.rowBy('group', 'order');

    getByGroupOrder(group: number, order: number): s_surprise_gift_item2 | undefined {
        return this.view(this._groupOrderMap[group]?.[order]);
    }
}
