import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_auction_screening_type_item extends RowOf({
    classify: 0,
    name: '',
    /** Goods are matched by their gift (2), or by the first item type in it. */
    filter_type: 0,
    /** First and last item type; both 0 take in everything. */
    beg: 0,
    end: 0,
}) {
    inScope(value: number): boolean {
        return (!this.beg && !this.end) || (value >= this.beg && value <= this.end);
    }
}

/** Classes of goods in the auction's filter. */
export class s_auction_screening_type extends KeyTable(s_auction_screening_type_item) {
    static get Ins(): s_auction_screening_type {
        return Ins(s_auction_screening_type);
    }

    getName(classify: number): string {
        return this.Query(classify)?.name ?? '';
    }
}
