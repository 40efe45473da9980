import { Ins } from '#core';
import { KeyTable, RowOf, s_card, VQCardInfoMgr, type Row } from '#game';
import { s_suit_attr } from '#late';

/** A suit of up to four look cards. */
export class s_suit_type_item extends RowOf({
    id: 0,
    suit_name: '',
    card_type1: 0,
    card_type2: 0,
    card_type3: 0,
    card_type4: 0,
    open: false,
}) {
    get card_type_arr(): number[] {
        return [this.card_type1, this.card_type2, this.card_type3, this.card_type4];
    }
}

export class s_suit_type extends KeyTable(s_suit_type_item) {
    static get Ins(): s_suit_type {
        return Ins(s_suit_type);
    }

    private readonly suitIdArr: number[] = [];

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, open } = this.look(row);
        if (open) this.suitIdArr.push(id);
    }

    /** The suits on offer. */
    get SuitIdArr(): number[] {
        return this.suitIdArr;
    }

    /** The first suit that gives a bonus, else the first of all. */
    get FirstActiveId(): number | undefined {
        return this.suitIdArr.find(id => this.IsActive(id) >= s_suit_attr.Ins.ActiveMinPart(id)) ?? this.suitIdArr[0];
    }

    /** How many of the suit's cards the player has. */
    IsActive(suitId: number): number {
        return (this.Query(suitId)?.card_type_arr ?? []).filter(card => this.hasSuitPart(card)).length;
    }

    hasSuitPart(cardType: number): boolean {
        const card = s_card.Ins.Query(cardType);
        return !!card && !!VQCardInfoMgr.Ins.Active(card.mainType, card.id);
    }

    /** Power of the suit with the owned parts, or with all. */
    CalActiveObj(suitId: number, onlyOwned = true): { bp: number; num: number } {
        const suit = this.Query(suitId);
        if (!suit) return { bp: 0, num: 0 };
        const parts = suit.card_type_arr.filter(card => !onlyOwned || this.hasSuitPart(card)),
            num = parts.length;
        return { bp: parts.reduce((sum, card) => sum + s_card.Ins.CardSkinBp(card), s_suit_attr.Ins.ActiveAddBp(suitId, num)), num };
    }
}
