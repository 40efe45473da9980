/*
 * Finds the row of an auction type and activity, and reads its class numbers from a
 * comma-separated text. The getters build on one another, so a missing row ends as an empty list
 * or undefined.
 */
import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_auction_screening_item extends RowOf({
    id: 0,
    auctionType: 0,
    /** The activity that sells there. */
    aaid: 0,
    groupstr: '',
}) {
    /** Classes on offer. */
    get groups(): number[] {
        // "1,,3" gives 1 and 3; unfiltered, the empty piece would become 0.
        return this.groupstr.split(',').filter(Boolean).map(Number);
    }
}

/** Which classes of goods an auction can be filtered by. */
export class s_auction_screening extends KeyTable(s_auction_screening_item) {
    static get Ins(): s_auction_screening {
        return Ins(s_auction_screening);
    }

    private readonly types = this.rowBy('auctionType', 'aaid');

    getBy(auctionType: number, aaid: number): s_auction_screening_item | undefined {
        return this.view(this.types[auctionType]?.[aaid]);
    }

    getGroups(auctionType: number, aaid: number): number[] {
        return this.getBy(auctionType, aaid)?.groups ?? [];
    }

    getGroup(auctionType: number, aaid: number, index = 0): number | undefined {
        return this.getGroups(auctionType, aaid)[index];
    }
}
