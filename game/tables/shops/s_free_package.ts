import { Ins } from '#core';
import { ITEM, KeyTable, RowOf, s_gift, type Dic, type Row } from '#game';

const REFUND_BY_LEVEL = 2;

/** A package whose price comes back after some days or at a level. */
export class s_free_package_item extends RowOf({
    id: 0,
    /** Server day from which it shows, 0 for always. */
    svr_days: 0,
    lev: 0,
    emoney: 0,
    gift_id: 0,
    cd_day: 0,
    feedback_gift: 0,
    cfg_op: 0,
    desc: '',
    title_img: '',
    price_img: '',
    scale: 0,
    /** 1 the price comes back after a time, 2 at the level `cd_lev`. */
    buy_type: 0,
    order: 0,
    cd_lev: 0,
    title_img2: '',
    vip_req: 0,
}) {
    get is_cfg(): boolean {
        return !!this.cfg_op;
    }

    get is_new_type(): boolean {
        return this.buy_type === REFUND_BY_LEVEL;
    }
}

export class s_free_package extends KeyTable(s_free_package_item) {
    static get Ins(): s_free_package {
        return Ins(s_free_package);
    }

    private readonly typeDicInfo = this.rowsBy('buy_type');
    private readonly eobj: Dic<number> = {};

    QueryGift(id: number): number {
        return this.Query(id)?.gift_id ?? 0;
    }
    QueryCost(id: number): number {
        return this.Query(id)?.emoney ?? 0;
    }
    GetVipReq(id: number): number {
        return this.Query(id)?.vip_req ?? 0;
    }
    GetLev(id: number): number {
        return this.Query(id)?.lev ?? 0;
    }

    IsAlways(id: number): boolean {
        return this.Query(id)?.svr_days === 0;
    }

    IsNewType(id: number): boolean {
        return this.Query(id)?.is_new_type ?? false;
    }

    /** The premium money that comes back. */
    GetEmoney(id: number): number {
        return (this.eobj[id] ||=
            s_gift.Ins.QueryImm(this.Query(id)?.feedback_gift ?? 0).find(it => it.itemtype === ITEM.premiumMoney)?.item_data ?? 0);
    }

    getTypeItems(buyType: number): Row[] | undefined {
        return this.typeDicInfo[buyType];
    }
}
