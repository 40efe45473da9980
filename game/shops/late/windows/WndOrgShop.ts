import type { TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    askToBuy,
    checkGoodLeft,
    EVT_SHOP_GOODS,
    FLAG,
    MainCommon,
    SHOP,
    ShopFlag,
    ShopItemTbl,
    titleWithLevel,
    SPLIT_PAGE,
    ui,
    VQActivityMapMgr,
    VQShopMgr,
    WND,
    type GoodLook,
} from '#game';
import { byEquipmentLevel, MATERIAL_BAND, ORANGE_BANDS, orangeBandOf, SHOP_WND, ShopTabTbl, WndShopBase } from '#late';
import type { EquipmentShopSkin, GoodRowSkin } from '#types';
import { TEXT } from '#texts';

const STEP = 50;
const progress = () => VQActivityMapMgr.Ins.CalcActDataAmmount(ACT_TYPE.equipmentCopy);

/** The equipment copy's shop: materials, and orange equipment by level. */
export class WndOrgShop extends WndShopBase<EquipmentShopSkin> {
    static get Ins(): WndOrgShop {
        return Ins(WndOrgShop);
    }
    static wnd = { id: WND.equipmentCopyShop, skin: 'EquipmentShopSkin', ...SHOP_WND };

    private band = MATERIAL_BAND;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('get_material', () => ui.openFor(WND.splitting, SPLIT_PAGE.equipment));
        ui.InitList(this.curSkin?.level_list, [], ShopTabTbl);
        ui.InitList(this.curSkin?.shop_item_list, [], OrgShopItemTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.band = MATERIAL_BAND;
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, FLAG.equipCopy);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ShopFlag.Ins.setClickFlag(SHOP.equipmentCopy);
        this.showHead(SHOP.equipmentCopy);
        this.showValue(progress());
        this.showBand();
    }

    private showBand(): void {
        const goods = VQShopMgr.Ins.GetShopArr(SHOP.equipmentCopy).filter(good => orangeBandOf(good.idItemType) === this.band);
        ui.SetListData(
            this.curSkin?.level_list,
            ORANGE_BANDS.map(band => ({
                label: band === MATERIAL_BAND ? ui.text(TEXT.goodsMaterials) : ui.text(TEXT.goodsOfLevel, band),
                isChosen: band === this.band,
                choose: () => {
                    this.band = band;
                    this.showBand();
                },
            })),
        );
        ui.SetListData(this.curSkin?.shop_item_list, goods.sort(byEquipmentLevel), this.band);
        ui.ShowCtrl(this.curSkin?.none, !goods.length);
    }
}

class OrgShopItemTbl extends ShopItemTbl<GoodRowSkin> {
    static override skin = 'GoodRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('buy', this.onTap);
        this.AddEvt('item', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        super.OnDataChg();
        ui.toggleAbleShow(this.parts.buy, !this.isLocked);
    }

    private get isLocked(): boolean {
        return this.data.u8Unlock > progress();
    }

    protected override look(): GoodLook {
        return { name: titleWithLevel(this.data), isLocked: this.isLocked };
    }

    protected override onTap(): void {
        const good = this.data;
        if (!checkGoodLeft(good)) return;
        if (this.isLocked) ui.errorTip(ui.text(TEXT.goodNeedsEquipmentCopies, good.u8Unlock));
        else askToBuy(good, STEP);
    }
}
