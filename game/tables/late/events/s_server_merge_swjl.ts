import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** The gifts of the login days that can be bought after servers were merged. */
export class s_server_merge_swjl_item extends RowOf({
    id: 0,
    flag: 0,
    server_type: 0,
    daily_package_1: 0,
    daily_package_2: 0,
    daily_package_3: 0,
}) {
    static readonly MAX_BUY_TIME = 3;

    /** @param i counted from 0 */
    getGift(i: number): number {
        return [this.daily_package_1, this.daily_package_2, this.daily_package_3][i];
    }
}

/** By the merge flag. */
export class s_server_merge_swjl extends KeyTable(s_server_merge_swjl_item) {
    static get Ins(): s_server_merge_swjl {
        return Ins(s_server_merge_swjl);
    }
    override keyIndex = s_server_merge_swjl_item.prototype.places.flag;

    getByFlag(flag: number): s_server_merge_swjl_item | undefined {
        return this.Query(flag);
    }
}
