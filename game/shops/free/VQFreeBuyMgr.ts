import { flag, i64, Ins, MsgRecord, Observer, u32 } from '#core';
import {
    ATTR,
    BsnsSerInfoMgr,
    Config,
    EVT_RELOGIN,
    Flag,
    FLAG,
    MainCommon,
    ownAttr,
    s_free_package,
    s_free_package_item,
    SerTimeMgr,
    ZERO_OPEN_LEV,
} from '#game';

/** When the price of a package comes back. */
export const FREE_KIND = { afterTime: 1, atLevel: 2 } as const;

export class ZeroOpenTime extends MsgRecord({ id: u32, time: i64 }) {}

/** A bought package; its refund waits until `time`, in seconds. */
export class ZeroItem extends MsgRecord({ id: u32, time: i64, hasGet: flag }) {}

const rowOf = (id: number) => s_free_package.Ins.Query(id);
const rowsOf = (kind: number) => (s_free_package.Ins.getTypeItems(kind) ?? []).map(row => new s_free_package_item(row));
const hasVip = (row: s_free_package_item) => ownAttr(ATTR.vipLevel) >= row.vip_req;

/** Packages that are bought once, and whose price comes back. */
export class VQFreeBuyMgr {
    static get Ins(): VQFreeBuyMgr {
        return Ins(VQFreeBuyMgr);
    }

    private readonly timeObj = new Map<number, number>();
    private readonly itemObj = new Map<number, ZeroItem>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.timeObj.clear();
            this.itemObj.clear();
        });
    }

    /** Takes the times at which packages open. */
    SetEndTime(times: readonly ZeroOpenTime[]): void {
        for (const { id, time } of times) this.timeObj.set(id, time);
    }

    SetZeroItem(items: readonly ZeroItem[]): void {
        for (const item of items) this.itemObj.set(item.id, item);
        Flag.NotifyUpdate(FLAG.freeBuy);
    }

    /** When a package opens; 0 when that is not known. */
    GetEndTime(id: number): number {
        return this.timeObj.get(id) ?? 0;
    }

    IsOpen(id: number): boolean {
        return s_free_package.Ins.IsAlways(id) || SerTimeMgr.Ins.NowRelSec >= (this.timeObj.get(id) ?? Infinity);
    }

    HasBuy(id: number): boolean {
        return this.itemObj.has(id);
    }

    HasGet(id: number): boolean {
        return !!this.itemObj.get(id)?.hasGet;
    }

    /** When the refund is due; 0 when none waits. */
    GetAwardTime(id: number): number {
        return this.HasGet(id) ? 0 : (this.itemObj.get(id)?.time ?? 0);
    }

    /** The package can be had for nothing now. */
    ZeroCanBuy(id: number): boolean {
        const row = rowOf(id);
        return !!row && !row.emoney && MainCommon.CheckOpen(row.lev) && this.IsOpen(id) && !this.HasBuy(id) && hasVip(row);
    }

    /** The refund of a package can be collected. From its level on, a package of the second kind needs no purchase. */
    CanGet(id: number): boolean {
        const row = rowOf(id);
        if (!row || this.HasGet(id)) return false;
        if (row.is_new_type) return MainCommon.CheckOpen(row.cd_lev) && (this.HasBuy(id) || hasVip(row));
        return row.buy_type === FREE_KIND.afterTime && this.HasBuy(id) && this.GetAwardTime(id) <= SerTimeMgr.Ins.NowRelSec;
    }

    /** The next package to offer, of a kind that comes one by one. */
    getCurOrderId(kind: number): number {
        const ids = rowsOf(kind).map(row => row.id);
        const reached = ids.filter(id => this.HasBuy(id) || this.CanGet(id));
        return reached.length ? Math.max(...reached) + 1 : Math.min(...ids);
    }

    isShowItem(id: number): boolean {
        const row = rowOf(id);
        if (!row || !this.IsOpen(id) || BsnsSerInfoMgr.Ins.OpenDay < row.svr_days || this.HasGet(id)) return false;
        return this.CanGet(id) || !row.is_new_type || (MainCommon.CheckOpen(row.lev) && id <= this.getCurOrderId(FREE_KIND.atLevel));
    }

    getShowItems(kind: number): number[] {
        return rowsOf(kind).flatMap(({ id }) => (this.isShowItem(id) ? id : []));
    }

    isShow(kind: number): boolean {
        return this.getShowItems(kind).length > 0;
    }

    get ShowZero(): boolean {
        return MainCommon.CheckOpen(ZERO_OPEN_LEV) && !Config.NOT_SHOW_PAY && this.isShow(FREE_KIND.afterTime);
    }

    /** The second kind of packages has no entry. */
    get ShowNREZero(): boolean {
        return false;
    }
}
