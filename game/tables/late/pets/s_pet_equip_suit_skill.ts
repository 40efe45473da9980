/*
 * Stores each suit skill row under two keys of one dictionary, its id and a key made from its
 * score.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** The skill that a suit score grants. */
export class s_pet_equip_suit_skill_item extends RowOf({ id: 0, score: 0, skill_id: 0, suit_desc: '', skill_eff: 0 }) {}

/** Found by row id and by score. */
export class s_pet_equip_suit_skill extends KeyTable(s_pet_equip_suit_skill_item) {
    static get Ins(): s_pet_equip_suit_skill {
        return Ins(s_pet_equip_suit_skill);
    }

    override parseItem(row: Row): void {
        super.parseItem(row);
        // Score 3 is stored under 300. Ids and score keys share one space, so an id equal to
        // another row's score key would make one row replace the other.
        this.dicData[this.getIndex(this.look(row).score)] = row;
    }

    getIndex(score: number): number {
        return 100 * score;
    }

    QueryEx(score: number): s_pet_equip_suit_skill_item | undefined {
        return this.Query(this.getIndex(score));
    }
}
