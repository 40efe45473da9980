import { TileLayout } from '#engine';
import { Ins, Observer } from '#core';
import {
    ATTR,
    bagEntries,
    BagTbl,
    CARD_KIND,
    DEPTH,
    EquipMgr,
    EVT_ITEMS,
    HERO_EQUIP_QUA_VALUE,
    HERO_EQUIP_QUA_VALUE_SELECT_LEV,
    MainCommon,
    MsgML,
    PKG,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type EqpSelItemInfo,
} from '#game';
import type { EquipSellSkin } from '#types';
import { TEXT } from '#texts';

/** Stacks in one request. */
const SELL_MAX_NUM = 100;
const SELL_PAUSE_MS = 2000;
const COLUMNS = 5;

/** Sells all of the role's equipment that is some stars weaker than the weakest worn piece. */
export class WndEquipSell extends WndBase<EquipSellSkin> {
    static get Ins(): WndEquipSell {
        return Ins(WndEquipSell);
    }
    static wnd = { id: WND.equipmentSale, skin: 'EquipSellSkin', zVal: DEPTH.equipmentPopUp, need_black: true };

    /** By how many stars a piece must be weaker to be sold. */
    private equValue = HERO_EQUIP_QUA_VALUE;
    private equipArr: EqpSelItemInfo[] = [];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', this.onMargin);
        this.AddClickCTEvt('one_key', this.onSell, this, SELL_PAUSE_MS);
        ui.InitList(this.curSkin?.List, [], BagTbl, Object.assign(new TileLayout(), { requestedColumnCount: COLUMNS, verticalGap: 8 }));
    }

    override OnInit(): void {
        super.OnInit();
        this.equValue = HERO_EQUIP_QUA_VALUE;
        this.listen(Observer, EVT_ITEMS, this.updList);
        this.listen(VQAttrObserver, ATTR.level, this.showMargins);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showMargins();
        this.updList();
    }

    private showMargins(): void {
        const skin = this.curSkin;
        for (const part of [skin?.select_g, skin?.select_txt]) ui.ShowCtrl(part, MainCommon.CheckOpen(HERO_EQUIP_QUA_VALUE_SELECT_LEV));
        ui.SetSelectionVal(skin?.bt1, this.equValue);
    }

    private updList(): void {
        const skin = this.curSkin,
            topStar = EquipMgr.Ins.GetEquipMininumStar() - this.equValue;
        this.equipArr = bagEntries(PKG.equipment).filter(
            ({ sInfo }) =>
                sInfo?.equip_type === CARD_KIND.hero && sInfo.equ_star <= topStar && EquipMgr.Ins.GetPosInfoByIndex(sInfo.pos_id)?.TypeID,
        );
        ui.SetStr(skin?.rule_txt, TEXT.sellEquipmentWeakerByStars, this.equValue);
        ui.SetText(skin?.equip_num, this.equipArr.length);
        ui.SetText(
            skin?.money_num,
            this.equipArr.reduce((sum, { sInfo }) => sum + sInfo!.money_val, 0),
        );
        ui.SetListData(skin?.List, this.equipArr);
        ui.ShowCtrl(skin?.nil, !this.equipArr.length);
        ui.toggleAbleShow(skin?.one_key, !!this.equipArr.length, TEXT.noEquipmentToSell);
    }

    private onMargin(): void {
        this.equValue = ui.GetSelectionVal(this.curSkin?.bt1);
        this.updList();
    }

    private onSell(): void {
        const sellArr = [...new Set(this.equipArr.map(it => it.dInfo))].map(item => ({ itemType: item.TypeID, itemNum: item.spareNum }));
        while (sellArr.length) {
            const some = sellArr.splice(0, SELL_MAX_NUM);
            MsgML.CreateSellItemReq(some.length, some).send();
        }
    }
}
