import { Ins, TapMeaning } from '#core';
import {
    _SD,
    _SD_IS,
    IsEquipItem,
    IsGEquipItem,
    ITEM,
    ITEM_ATTR,
    KeyTable,
    ownAttr,
    PKG,
    RowOf,
    s_equip,
    s_job_ext_base,
    SerTimeMgr,
    valuesOf,
    VQComAttrMgr,
    VQComStr,
    type Dic,
    type Row,
    type VQItemInfo,
} from '#game';
import { TEXT } from '#texts';

export class s_item_type_item extends RowOf(s_job_ext_base, {
    /** The quality; higher is rarer. */
    quantity: _SD(2),
    /** Bag page. */
    package_type: 0,
    money_val: 0,
    desc: '',
    /** Gift to choose one from, 0 for none. */
    multi_choice_package_id: 0,
    use_lev: 0,
    /** Quick-buy price, paid in the attribute `emoney_type`. */
    emoney_price: 0,
    title: '',
    /** Seconds from the moment it was obtained, 0 for ever. */
    valid_time: 0,
    is_unstackable: _SD_IS(11, 1),
    emoney_type: 0,
    isLimit: _SD_IS(13, 1),
    star: 0,
    element_type: 0,
}) {
    get isEquip(): boolean {
        return false;
    }
    get isGEquip(): boolean {
        return false;
    }
    get isRebornEqp(): boolean {
        return false;
    }
    get isRebornGEqp(): boolean {
        return false;
    }

    /** The bag puts such items further in front; what a tap on an item does stands in `WndTipItem`. */
    CanUse(): boolean {
        return this.package_type === PKG.boxes || (this.id >= ITEM.firstUsableItem && this.id <= 8999);
    }
}

/** Everything that can be owned. Equipment has a table of its own, which answers here too. */
export class s_item_type extends KeyTable(s_item_type_item) {
    static get Ins(): s_item_type {
        return Ins(s_item_type);
    }

    private readonly _cacheArray: Dic<s_item_type_item[]> = {};

    override Query(id: number): s_item_type_item | undefined {
        return this.at(id) ?? s_equip.Ins.Query(id);
    }

    QueryName(id: number): string {
        return this.rowOf(id, IsEquipItem(id) || IsGEquipItem(id))?.name ?? '';
    }

    QueryQua(id: number): number {
        return this.rowOf(id, IsEquipItem(id))?.quantity ?? 1;
    }

    /** Head rings have ids of equipment, but are none. */
    private rowOf(id: number, mayBeEquipment: boolean): s_item_type_item | undefined {
        return (mayBeEquipment ? s_equip.Ins.Query(id) : undefined) ?? this.at(id);
    }

    /** False for an item that has run out or isn't held, when its kind runs out at all. */
    IsValid(id: number): boolean {
        const row = this.Query(id);
        return !!row && (row.valid_time <= 0 || VQComAttrMgr.Ins.GetItemTypeArr(id).some(item => !this.hasRunOut(item)));
    }

    /** Whether an item has run out. Pieces that were got at different times run out one by one. */
    hasRunOut(item: VQItemInfo): boolean {
        const valid = this.Query(item.TypeID)?.valid_time ?? 0;
        return valid > 0 && SerTimeMgr.Ins.NowRelSec - item.GetAttr(ITEM_ATTR.obtainedAt) >= valid;
    }

    /** True when the player's money covers the quick-buy price; premium money counts for bound premium money. */
    CanBuy(id: number, count: number, withBound = true): boolean {
        const row = this.Query(id);
        if (!row) return false;
        const { emoney_type, emoney_price } = row;
        TapMeaning.Ins.notePrice(emoney_type, emoney_price * count);
        let money = ownAttr(emoney_type);
        if (emoney_type === ITEM.giftMoney && withBound) money += ownAttr(ITEM.premiumMoney);
        return money / emoney_price >= count;
    }

    CanFastBuy(id: number): boolean {
        const row = this.Query(id);
        return !!row?.emoney_type && !!row.emoney_price;
    }

    getMoneyType(id: number): number | undefined {
        return this.Query(id)?.emoney_type;
    }

    getMoneyPrice(id: number): number | undefined {
        return this.Query(id)?.emoney_price;
    }

    /** The quick-buy price of so many, with the name of its money. */
    PriceText(id: number, count = 1): string {
        return `${(this.getMoneyPrice(id) ?? 0) * count}${this.QueryName(this.getMoneyType(id) ?? 0)}`;
    }

    GetPkgType(id: number): number {
        return this.Query(id)?.package_type ?? 0;
    }

    /** All items of a bag page, in one list that stays. */
    GetItemByPkgType(packageType: number): s_item_type_item[] {
        const known = this._cacheArray[packageType];
        if (known?.length) return known;
        return (this._cacheArray[packageType] = valuesOf<Row>(this.dicData)
            .filter(row => this.look(row).package_type === packageType)
            .map(row => this.view(row)!));
    }
}

export function getJobDesc(job: number): string {
    return VQComStr.Ins.Get(TEXT.itemForAllJobs + job);
}
