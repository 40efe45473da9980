/*
 * Finds the suit that a piece of pet equipment belongs to, and the piece that a suit has at a
 * position. Searches by piece go through all suits, while a suit id is looked up directly.
 */
import { Ins } from '#core';
import { cellsFrom, KeyTable, RowOf, valuesOf, type Row } from '#game';

export class s_pet_equip_suit_item extends RowOf({
    id: 0,
    name: '',
    pos1_equip: 0,
    pos2_equip: 0,
    pos3_equip: 0,
    pos4_equip: 0,
    pos5_equip: 0,
    pos6_equip: 0,
    /** Skills for two, four and six parts. */
    suit2_skill1: 0,
    suit4_skill1: 0,
    suit4_skill2: 0,
    suit6_skill1: 0,
    suit6_skill2: 0,
    suit6_skill3: 0,
    img: '',
}) {
    get equipList(): number[] {
        // Empty cells are kept, so that the index stays tied to the position.
        return cellsFrom(this, 'pos1_equip', 6);
    }

    /**
     * Positions count from 1: position 3 reads index 2, and position 0 or 7 gives undefined.
     */
    getEqpID(pos: number): number | undefined {
        return this.equipList[pos - 1];
    }
}

export class s_pet_equip_suit extends KeyTable(s_pet_equip_suit_item) {
    static get Ins(): s_pet_equip_suit {
        return Ins(s_pet_equip_suit);
    }

    /**
     * Returns the first suit that lists the piece, so a piece shared by two suits resolves to the
     * earlier one.
     */
    queryByEquipID(itemType: number): s_pet_equip_suit_item | undefined {
        return this.view(this.getArr().find(row => this.look(row).equipList.includes(itemType)));
    }

    getSuitIDByEquipID(itemType: number): number | undefined {
        return this.queryByEquipID(itemType)?.id;
    }

    getArr(): Row[] {
        return valuesOf(this.dicData);
    }

    getEquipID(suitId: number, pos: number): number | undefined {
        return this.Query(suitId)?.getEqpID(pos);
    }
}
