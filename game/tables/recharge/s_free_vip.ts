/*
 * Holds the levels of the free VIP ladder and notes the lowest and highest of them while rows are
 * parsed. The range getters only read what parsing left behind, so they give undefined until a row
 * has come in.
 */
import { Ins } from '#core';
import { attrPairs, KeyTable, OFFLINE_GIFT, RowOf, type AttrObj, type Row } from '#game';

/** A level of the free VIP ladder. */
export class s_free_vip_item extends RowOf({
    vip_lev: 0,
    need_exp: 0,
    lev_gift: 0,
    day_gift: 0,
    bag: 0,
    arr_type0: 0,
    arr_val0: 0,
    arr_type1: 0,
    arr_val1: 0,
    arr_type2: 0,
    arr_val2: 0,
    arr_type3: 0,
    arr_val3: 0,
    ext: 0,
    ext2: 0,
    extra_offline_gift_time: 0,
    /** 0 for the common cap. */
    voyage_point_max: 0,
}) {
    /** What the level gives to the hero. */
    get attrs(): AttrObj {
        return Object.fromEntries(attrPairs(this, 'arr_type0', 4));
    }
}

export class s_free_vip extends KeyTable(s_free_vip_item) {
    static get Ins(): s_free_vip {
        return Ins(s_free_vip);
    }

    private readonly range: { min?: number; max?: number } = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { vip_lev } = this.look(row);
        // A missing bound falls back to the row's own level, so the first row sets both; levels 3,
        // 1, 5 leave 1 and 5.
        this.range.min = Math.min(vip_lev, this.range.min ?? vip_lev);
        this.range.max = Math.max(vip_lev, this.range.max ?? vip_lev);
    }

    /** Seconds that the chest of idle gains holds. */
    maxIdleTime(level: number): number {
        // An unknown level adds nothing to the common limit.
        return OFFLINE_GIFT.max_time + (this.Query(level)?.extra_offline_gift_time ?? 0);
    }

    getMaxLev(): number | undefined {
        return this.range.max;
    }

    getMinLev(): number | undefined {
        return this.range.min;
    }
}
