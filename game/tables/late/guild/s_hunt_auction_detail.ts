/*
 * Lists the gift rows that belong to one reward id. An id without rows gives an empty list, so a
 * caller can walk a range of ids and join the results unchecked.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** A gift behind a reward of the guild hunt. */
export class s_hunt_auction_detail_item extends RowOf({ id: 0, reward_id: 0, gift_id: 0, num: 0, rate: 0 }) {}

export class s_hunt_auction_detail extends KeyTable(s_hunt_auction_detail_item) {
    static get Ins(): s_hunt_auction_detail {
        return Ins(s_hunt_auction_detail);
    }

    private readonly obj = this.rowsBy('reward_id');

    getGiftArrByType(rewardId: number): Row[] {
        return this.obj[rewardId] ?? [];
    }
}
