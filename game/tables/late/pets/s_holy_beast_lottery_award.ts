import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

/** A prize of the holy beast wheel. */
export class s_holy_beast_lottery_award_item extends RowOf({
    id: 0,
    poolID: 0,
    /** 1 to 4 on the wheel. */
    pos: 0,
    /** 1 for a card, whose id is the number. */
    itemType: 0,
    itemNumber: 0,
    location: '',
}) {}

export class s_holy_beast_lottery_award extends TableOf(s_holy_beast_lottery_award_item) {
    static get Ins(): s_holy_beast_lottery_award {
        return Ins(s_holy_beast_lottery_award);
    }

    /** Pool, position. */
    private readonly obj = this.rowBy('poolID', 'pos');

    QueryArr(poolID: number): Dic<Row> | undefined {
        return this.obj[poolID];
    }

    QueryItem(poolID: number, pos: number): s_holy_beast_lottery_award_item | undefined {
        return this.view(this.obj[poolID]?.[pos]);
    }
}
