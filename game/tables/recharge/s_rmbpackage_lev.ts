import { Ins } from '#core';
import {
    ChannelTable,
    Config,
    FIRST_CHARGE_LIMIT_PKG,
    FIRST_RECHARGE_TIMES,
    MainCommon,
    PrivilegeMgr,
    RechargeFirstMgr,
    RowOf,
    s_privilege,
    valuesOf,
    type Dic,
    type Row,
} from '#game';

/** The package that each recharge activity stands for. */
const ACT_PACKAGES: Dic<number> = { 69: 1, 70: 2, 71: 3, 72: 4, 73: 5, 74: 6, 75: 9, 76: 10, 78: 37, 79: 38, 80: 42, 81: 58, 82: 59 };

/** A recharge package. Prices are hundredths of the money unit. */
export class s_rmbpackage_lev_item extends RowOf({
    id: 0,
    rmb: 0,
    /** Premium money; a bonus comes with each of the first `ext_times` purchases. */
    emoney: 0,
    extra_emoney: 0,
    first_extra_emoney: 0,
    /** Name of the goods, for the payment. */
    emoney_desc: '',
    extra_emoney_desc: '',
    first_extra_emoney_desc: '',
    /** The former price. */
    Discount: 0,
    /** 0 for the packages of the recharge window. */
    ShowType: 0,
    showIdx: 0,
    can_4times: false,
    can_first_recharge_4times: false,
    ext_times: 0,
    sdktype: 0,
    open_lev: 0,
    /** What the package sells, when it sells an item. */
    itemType: 0,
}) {
    get rmb_by_yuan(): number {
        return this.rmb / 100;
    }

    get discount_by_yuan(): number {
        return this.Discount / 100;
    }

    get first_recharge_emoney(): number {
        return this.emoney * FIRST_RECHARGE_TIMES;
    }
}

/** What can be bought for money. A channel with a price list of its own has only that. */
export class s_rmbpackage_lev extends ChannelTable(s_rmbpackage_lev_item, 'sdktype') {
    static get Ins(): s_rmbpackage_lev {
        return Ins(s_rmbpackage_lev);
    }

    private readonly itemMap: Dic<number> = {};
    private firstRecharges: Row[] = [];

    override Init(resName: string, key: string, done?: boolean): boolean {
        if (!super.Init(resName, key, done)) return false;
        this.firstRecharges = valuesOf<Row>(this.dicData).filter(row => this.look(row).can_first_recharge_4times);
        return true;
    }

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, itemType } = this.look(row);
        if (itemType) this.itemMap[itemType] = id;
    }

    QueryByItemType(itemType: number): s_rmbpackage_lev_item | undefined {
        const id = this.itemMap[itemType];
        return id ? this.Query(id) : undefined;
    }

    /** The packages of the recharge window: a few until the first recharge, and no card that the player holds for life. */
    GetAllData(): Row[] {
        const all = RechargeFirstMgr.Ins.isRechargeFirstGot() || Config.FOR_AUDIT;
        return valuesOf<Row>(this.dicData)
            .filter(row => {
                const { id, ShowType, open_lev } = this.look(row),
                    card = s_privilege.Ins.getPrivilegeTypeByRmb(id);
                return (
                    (all || FIRST_CHARGE_LIMIT_PKG.includes(id)) &&
                    !ShowType &&
                    MainCommon.CheckOpen(open_lev) &&
                    !(s_privilege.Ins.Query(card)?.is_lifelong && PrivilegeMgr.Ins.HasPrivilegeCard(card))
                );
            })
            .sort(this.byShowIdx);
    }

    GetDataEx(): Row[] {
        return this.GetAllData().slice(1);
    }

    GetFirstRecharges(): Row[] {
        return this.firstRecharges.sort(this.byShowIdx);
    }

    /** The premium money behind a recharge activity. */
    GetActEmoney(activityType: number): number {
        return this.Query(ACT_PACKAGES[activityType] ?? 0)?.emoney ?? 0;
    }

    private readonly byShowIdx = (a: Row, b: Row): number => this.look(a).showIdx - this.GetItem2(b).showIdx;
}
