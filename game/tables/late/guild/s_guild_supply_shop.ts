import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A supply offer of the guild hunt. */
export class s_guild_supply_shop_item extends RowOf({
    id: 0,
    /** The goods whose contents are offered. */
    shop_id: 0,
    /** The recharge package that pays for it. */
    lev: 0,
    guild_buy_limit: 0,
    broadcast_time: 0,
    broadcast_id: 0,
    extra_gift: 0,
    extra_mail_head: '',
    extra_mail_contect: '',
}) {}

export class s_guild_supply_shop extends KeyTable(s_guild_supply_shop_item) {
    static get Ins(): s_guild_supply_shop {
        return Ins(s_guild_supply_shop);
    }

    private readonly giftObj = this.rowsBy('shop_id');

    queryBy(goodsId: number): s_guild_supply_shop_item | undefined {
        return this.view(this.giftObj[goodsId]?.[0]);
    }
}
