import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf } from '#game';

/** A skill chip that a card has from a level on. */
export class s_chip_battle_item extends RowOf({ chip_type: 0, card_type: 0, need_lev: 0 }) {
    get mainType(): number {
        return Math.floor(this.card_type / 1000000);
    }
}

export class s_chip_battle extends KeyTable(s_chip_battle_item) {
    static get Ins(): s_chip_battle {
        return Ins(s_chip_battle);
    }

    /** Card, level. */
    private readonly card2lev2chip = this.rowBy('card_type', 'need_lev');

    getChip(cardType: number, lev: number): number {
        return this.look(this.card2lev2chip[cardType]?.[lev])?.chip_type ?? 0;
    }

    /** The chips of the levels from 1 on, up to the first level without one. */
    getChips(cardType: number, lev: number): number[] {
        const chips: number[] = [];
        for (let i = 1, chip; i <= lev && (chip = this.getChip(cardType, i)); i++) chips.push(chip);
        return chips;
    }

    getAllChips(cardType: number): number[] {
        return valuesOf(this.card2lev2chip[cardType]).map(row => this.look(row).chip_type);
    }
}
