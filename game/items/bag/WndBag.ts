import { TileLayout, type TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    bagEntries,
    BaseItemRenderer,
    BoxItemFlag,
    CARD_KIND,
    EVT_ITEMS,
    FLAG,
    freeBagCells,
    getBagRedNum,
    hasBagRoom,
    IsEquipItem,
    ITEM,
    MainCommon,
    ownAttr,
    PKG,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    Wnd_Equip_Smelt,
    WndBase,
    type EqpSelItemInfo,
} from '#game';
import type { BagSkin, BagTblSkin } from '#types';
import { TEXT } from '#texts';

const COLUMNS = 5;
/** Empty cells fill the grid up to this many, so that it covers its well. */
const LEAST_CELLS = 30;

/** The player's items, one package at a time. It also knows how much room is left for equipment. */
export class WndBag extends WndBase<BagSkin> {
    static get Ins(): WndBag {
        return Ins(WndBag);
    }
    static wnd = { id: WND.bag, skin: 'BagSkin', need_black: true };

    /** The package shown: the `value` of its tab. */
    private m_eOpenTab: number = PKG.equipment;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('Equip', this.onTab);
        this.AddEvt('smelt', this.onSmelt);
        this.AddEvt('addcapacity', () => ui.openFor(WND.bagExpansion));
        this.AddEvt('one_key', () => ui.openFor(WND.equipmentSale));
        ui.InitList(this.curSkin?.list, [], BagTbl, Object.assign(new TileLayout(), { requestedColumnCount: COLUMNS, verticalGap: 8 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.m_eOpenTab = PKG.equipment;
        // An event without data comes once for a whole burst of changes.
        this.listen(Observer, EVT_ITEMS, this.UpdateTab);
        this.listen(VQAttrObserver, ITEM.money, this.showMoney);
        this.listen(VQAttrObserver, ATTR.bagCapacity, this.UpdateBagT);
        this.bindDot(this.curSkin?.box.flag, FLAG.boxItem);
        this.bindDot(this.curSkin?.package.flag, FLAG.bagPackageItem);
        this.bindDot(this.curSkin?.Item.flag, FLAG.bagCommonItem);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.UpdateTab();
        this.showMoney();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ui.StopTweenG(this.curSkin?.Melting);
    }

    /** Free equipment cells. */
    HasCellNum(): number {
        return freeBagCells();
    }

    /** More than so many cells are free. Ask before claiming an award; if not, call `MainCommon.BagUnenoughTips`. */
    IsBagEnough(need?: number): boolean {
        return hasBagRoom(need);
    }

    /** Awards can fill the bag beyond its capacity. */
    ISFull(): boolean {
        return this.HasCellNum() <= 0;
    }

    /** So much can be smelted that the player is reminded. */
    ISred(): boolean {
        return this.smeltable() >= getBagRedNum(ownAttr(ATTR.level));
    }

    private smeltable(): number {
        return Wnd_Equip_Smelt.Ins.hasEqpToSmelt();
    }

    private onTab(): void {
        this.m_eOpenTab = ui.GetSelectionVal(this.curSkin?.Equip);
        this.UpdateTab();
    }

    private onSmelt(): void {
        this.SimpleClose();
        ui.openFor(WND.smelting);
    }

    private UpdateTab(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const entries = bagEntries(this.m_eOpenTab),
            cells = Math.max(LEAST_CELLS, Math.ceil(entries.length / COLUMNS) * COLUMNS);
        if (this.m_eOpenTab === PKG.boxes) BoxItemFlag.Ins.OnBoxChecked();
        ui.SetSelectionVal(skin.Equip, this.m_eOpenTab);
        ui.SetListData(
            skin.list,
            Array.from({ length: cells }, (_, i) => entries[i] ?? {}),
            this.m_eOpenTab,
        );
        ui.ShowCtrl(skin.Equip_only, this.m_eOpenTab === PKG.equipment);
        ui.ShowCtrl(skin.hint, this.m_eOpenTab !== PKG.equipment);
        ui.SetStr(skin.hint, entries.length ? TEXT.tapItemForDetails : TEXT.noItemsOfKind);
        this.UpdateBagT();
    }

    /** The cells in use, and the reminders to smelt. */
    private UpdateBagT(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const used = VQComAttrMgr.Ins.TotalOCBagNum,
            capacity = ownAttr(ATTR.bagCapacity),
            mustSmelt = this.ISFull() && this.smeltable() > 0;
        ui.SetPrgCustomText(skin.capacity, used, capacity, ui.text(TEXT.equipmentSlotsUsed, used, capacity));
        ui.ShowCtrl(skin.smelt_red, this.ISred());
        ui.ShowCtrl(skin.melting_img, mustSmelt);
        if (mustSmelt) this.playTween(skin.Melting);
        else this.stopTween(skin.Melting);
    }

    private showMoney(): void {
        ui.SetText(this.curSkin?.money, MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(ITEM.money)));
    }
}

/** A cell of the bag; without an instance it is empty. */
export class BagTbl extends BaseItemRenderer<BagTblSkin, Partial<EqpSelItemInfo>> {
    static skin = 'Bag_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('p', (e: TouchEvent) => MainCommon.ShowItemTip(e, true));
    }

    override OnDataChg(): void {
        const { p, label, flag } = this.parts,
            { dInfo, sInfo } = this.data;
        ui.ShowCtrl(p, !!dInfo);
        ui.ShowCtrl(flag, !!dInfo?.hasRed());
        // A cell of equipment stands for one copy.
        MainCommon.SetItemByItem(p, dInfo, sInfo ? 1 : dInfo?.Num, { effect: true });
        MainCommon.SetItemName(label, dInfo?.TypeID ?? 0);
        if (sInfo && IsEquipItem(sInfo.id))
            ui.SetText(label, sInfo.equip_type === CARD_KIND.hero ? ui.text(TEXT.bagEquipmentLevel, sInfo.lev_req) : sInfo.rank_desc);
    }
}
