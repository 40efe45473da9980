import { Ins } from '#core';
import { ATTR, KeyTable, ownAttr, RowOf } from '#game';

/** Team level of the rows for players below all others. */
const LOWEST = 45;

export class s_auspicious_box_item extends RowOf({
    id: 0,
    /** The key that opens the box. */
    costType: 0,
    lev: 0,
    rewardType: 0,
    reward_num: 0,
    /** Place on the wheel. */
    pos: 0,
}) {}

/** Prizes of the lucky box's wheel, by key and team level. */
export class s_auspicious_box extends KeyTable(s_auspicious_box_item) {
    static get Ins(): s_auspicious_box {
        return Ins(s_auspicious_box);
    }

    private readonly keys = this.rowsBy('costType');

    /** The prizes for the player's level: the last group in the table that the player reaches. */
    QueryByType(costType: number): s_auspicious_box_item[] {
        const rows = this.keys[costType] ?? [],
            lev = ownAttr(ATTR.level);
        const group = [...new Set<number>(rows.map(row => this.look(row).lev))].filter(it => it <= lev).at(-1) ?? LOWEST;
        return rows.filter(row => this.look(row).lev === group).map(row => this.fresh(row));
    }
}
