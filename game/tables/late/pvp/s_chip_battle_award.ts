/*
 * Records the smallest and largest award_num of each type while rows are parsed, and tests values
 * against ranges. A range is complete only once all rows are in.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, type Dic, type Row } from '#game';

export class s_chip_battle_award_item extends RowOf({ id: 0, type: 0, award_num: 0, ratio: 0 }) {}

/** How many chips a win at a difficulty yields. */
export class s_chip_battle_award extends KeyTable(s_chip_battle_award_item) {
    static get Ins(): s_chip_battle_award {
        return Ins(s_chip_battle_award);
    }

    private readonly type2range: Dic<{ min: number; max: number }> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { type, award_num } = this.look(row),
            range = (this.type2range[type] ??= { min: award_num, max: award_num });
        // Awards of 5, 3 and 9 give 5 to 5, then 3 to 5, then 3 to 9; starting from the first
        // award keeps the minimum from sticking at 0.
        range.min = Math.min(range.min, award_num);
        range.max = Math.max(range.max, award_num);
    }

    getRange(type: number): { min: number; max: number } | undefined {
        return this.type2range[type];
    }
}

/** True when a value lies in a range; an end of -1 is open. */
export function checkRange(
    value: number,
    range?: { min: number; max: number; excludeMin?: unknown; excludeMax?: unknown } | null,
): boolean {
    if (!range) return false;
    const { min, max, excludeMin, excludeMax } = range;
    // Ends count unless excluded: with 3 to 9, a 9 passes, but fails once excludeMax is set.
    return (min === -1 || (excludeMin ? value > min : value >= min)) && (max === -1 || (excludeMax ? value < max : value <= max));
}
