import { Ins } from '#core';
import { KeyTable, RowOf, s_card, type Dic, type Row } from '#game';

/** A call of the pet call pages: pets are called one after another. */
export class s_pet_call_item extends RowOf({
    id: 0,
    type1: 0,
    type2: 0,
    order: 0,
    typeId: 0,
    /** Holding `itemCount` of it counts as having called the pet. */
    itemId: 0,
    goodId: 0,
    page: 0,
    posName: 0,
    name: '',
}) {
    /** How many of the item activate the pet. */
    get itemCount(): number {
        return s_card.Ins.Query(this.typeId)?.activate_num || 1;
    }

    /** The calls on all pages before this one. */
    getTotalNeed(): number {
        let sum = 0;
        for (let page = 1; page < this.page; page++) sum += s_pet_call.Ins.pageLength(page);
        return sum;
    }
}

export class s_pet_call extends KeyTable(s_pet_call_item) {
    static get Ins(): s_pet_call {
        return Ins(s_pet_call);
    }

    private readonly pageData = this.rowBy('page', 'order');
    private readonly byPet = this.rowBy('typeId');

    getOrderItem(page: number, order: number): s_pet_call_item | undefined {
        return this.view(this.pageData[page]?.[order]);
    }

    isCalled(petType: number): boolean {
        return !!this.byPet[petType];
    }

    pageOf(petType: number): number | undefined {
        return this.view(this.byPet[petType])?.page;
    }

    QueryPageList(page: number): Dic<Row> | undefined {
        return this.pageData[page];
    }

    pageLength(page: number): number {
        return Object.keys(this.pageData[page] ?? {}).length;
    }
}
