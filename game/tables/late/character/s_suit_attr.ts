/*
 * Works out which bonuses a look suit gives for a number of parts, and their battle power. Parsing
 * groups the rows by suit and notes the smallest part count; `ActiveAddBp` then sums the rows that
 * are reached.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, s_battle_power, type AttrObj, type Dic, type Row } from '#game';

/** What a number of a look suit's parts gives. */
export class s_suit_attr_item extends RowOf({ id: 0, suit_id: 0, suit_num: 0, attr_type1: 0, attr_val1: 0, attr_type2: 0, attr_val2: 0 }) {
    get attObj(): AttrObj {
        // The two types must differ, since with equal ones the second value would replace the
        // first.
        return { [this.attr_type1]: this.attr_val1, [this.attr_type2]: this.attr_val2 };
    }

    get bp(): number {
        return s_battle_power.Ins.GetObjAttrPower(this.attObj);
    }
}

export class s_suit_attr extends KeyTable(s_suit_attr_item) {
    static get Ins(): s_suit_attr {
        return Ins(s_suit_attr);
    }

    private readonly minActiveArr: Dic<number> = {};
    private readonly attObj = this.rowsBy('suit_id');

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { suit_id, suit_num } = this.look(row);
        // On a suit's first row the fallback is its own number; rows for 4, 2 and 3 parts end at
        // 2.
        this.minActiveArr[suit_id] = Math.min(suit_num, this.minActiveArr[suit_id] || suit_num);
    }

    /** The fewest parts that give anything. */
    ActiveMinPart(suitId: number): number {
        return this.minActiveArr[suitId] ?? 0;
    }

    ActiveAddArr(suitId: number): Row[] {
        return this.attObj[suitId] ?? [];
    }

    /** Power of all that a number of parts gives. */
    ActiveAddBp(suitId: number, num: number): number {
        return this.ActiveAddArr(suitId).reduce((sum, row) => {
            const bonus = this.look(row);
            // Bonuses add up: with rows for 2 and 4 parts, 3 parts count the first row only, 4
            // parts count both.
            return bonus.suit_num <= num ? sum + bonus.bp : sum;
        }, 0);
    }
}
