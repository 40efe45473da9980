/*
 * Answers which classes of goods an auction offers for a pair of auction type and activity.
 * Parsing files each row's id under that pair, and getBy goes from the pair to the id and then to
 * the item. The group getters build on getBy, so a pair without a row ends as an empty list.
 */
import { Ins } from '#core';
import { KeyTable, KeyValueList, RowOf, type Row } from '#game';

export class s_auction_screening_item extends RowOf({
    id: 0,
    auctionType: 0,
    /** The activity that sells there. */
    aaid: 0,
    groupstr: '',
}) {
    /** Classes on offer. */
    get groups(): number[] {
        // Empty pieces go before Number would turn them into 0: "3,,5" gives [3, 5].
        return this.groupstr.split(',').filter(Boolean).map(Number);
    }
}

/** Which classes of goods an auction can be filtered by. */
export class s_auction_screening extends KeyTable(s_auction_screening_item) {
    static get Ins(): s_auction_screening { return Ins(s_auction_screening); }

    private readonly ids = new KeyValueList<s_auction_screening_item, number>(['auctionType', 'aaid'], 'id');

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.ids.set(this.look(row));
    }

    getBy(auctionType: number, aaid: number, keep = true): s_auction_screening_item | undefined {
        const id = this.ids.get(auctionType, aaid);
        return id === undefined ? undefined : this.Query(id, keep);
    }

    getGroups(auctionType: number, aaid: number): number[] {
        return this.getBy(auctionType, aaid, false)?.groups ?? [];
    }

    getGroup(auctionType: number, aaid: number, index = 0): number | undefined {
        return this.getGroups(auctionType, aaid)[index];
    }
}
