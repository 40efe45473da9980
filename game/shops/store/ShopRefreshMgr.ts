import { i64, Ins, many, MsgRecord, Observer, rec, u8, type InBuffer } from '#core';
import { EVT_RELOGIN, EVT_SHOP_REFRESH_STATE, SerTimeMgr } from '#game';

/** `nFreeNumRecoverTime` is when the next free refresh comes back, in seconds. */
export class ShopRefreshInfoItem extends MsgRecord({ u8ShopType: u8, u8FreeNum: u8, u8PayNum: u8, nFreeNumRecoverTime: i64 }) {}

const RECORD = rec(ShopRefreshInfoItem);

/** The free and paid refreshes that each shop has left. */
export class ShopRefreshMgr {
    static get Ins(): ShopRefreshMgr {
        return Ins(ShopRefreshMgr);
    }

    private readonly records = new Map<number, ShopRefreshInfoItem>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.records.clear());
    }

    SetInfo(r: InBuffer): void {
        this.records.clear();
        this.store(many(u8, RECORD).read(r));
    }

    UpdInfo(r: InBuffer): void {
        this.store([RECORD.read(r)]);
    }

    GetShopRefItem(type: number): ShopRefreshInfoItem | undefined {
        return this.records.get(type);
    }

    /** Seconds until the next free refresh. */
    GetLeftTime(type: number): number {
        return Math.max(0, (this.records.get(type)?.nFreeNumRecoverTime ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    private store(records: ShopRefreshInfoItem[]): void {
        for (const record of records) this.records.set(record.u8ShopType, record);
        Observer.dispatchEvent(EVT_SHOP_REFRESH_STATE);
    }
}
