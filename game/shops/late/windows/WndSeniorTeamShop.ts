import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    checkGoodLeft,
    EVT_SHOP_GOODS,
    goodsLayout,
    IconInfoMgr,
    IsEquipItem,
    mostToBuy,
    ownAttr,
    SENIOR_SHOP_TYPEID,
    SHOP,
    ShopFlag,
    ShopItemTbl,
    ui,
    VQAttrObserver,
    VQShopMgr,
    WND,
} from '#game';
import { byEquipmentLevel, seniorBandsOf, SHOP_WND, ShopTabTbl, WndShopBase } from '#late';
import type { SeniorShopSkin } from '#types';
import { TEXT } from '#texts';

/** The text of a band is this number plus the band. */
const BAND_NAMES = TEXT.levelSixty - 60;

/** The senior team copy's shop: each band of levels has its own goods and currency. */
export class WndSeniorTeamShop extends WndShopBase<SeniorShopSkin> {
    static get Ins(): WndSeniorTeamShop {
        return Ins(WndSeniorTeamShop);
    }
    static wnd = { id: WND.seniorTeamShop, skin: 'SeniorShopSkin', ...SHOP_WND };

    /** The activity that led here. */
    aType = 0;
    private sType: number = SHOP.seniorTeam;
    private showLev = 0;

    get ShowLev(): number {
        return this.showLev;
    }

    private get levs(): number[] {
        return seniorBandsOf(ownAttr(ATTR.level));
    }

    openFor(type: number = SHOP.seniorTeam, activityType = 0): void {
        this.sType = type;
        this.aType = activityType;
        UIMgr.Ins.OpenWindow(WND.seniorTeamShop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.level_list, [], ShopTabTbl);
        ui.InitList(this.curSkin?.shop_item_list, [], ShopItem, goodsLayout(2));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.askForGoods);
        ShopFlag.Ins.setClickFlag(this.sType);
        this.showLev = this.levs[0];
        this.askForGoods();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const currencyOf = (band: number) => SENIOR_SHOP_TYPEID[band] ?? 0,
            goods = VQShopMgr.Ins.GetShopLevArr(this.sType, this.showLev);
        this.showHead(SHOP.seniorTeam, undefined, currencyOf(this.showLev));
        ui.SetListData(
            this.curSkin?.level_list,
            this.levs.map(band => ({
                label: ui.text(BAND_NAMES + band),
                icon: IconInfoMgr.Ins.QueryItem(currencyOf(band)),
                isChosen: band === this.showLev,
                choose: () => this.updSelLev(band),
            })),
        );
        ui.SetListData(this.curSkin?.shop_item_list, goods.sort(byEquipmentLevel), this.showLev);
        ui.ShowCtrl(this.curSkin?.none, !goods.length);
    }

    updSelLev(band: number): void {
        if (band === this.showLev) return;
        this.showLev = band;
        this.OnUpdateUI();
    }

    private askForGoods(): void {
        VQShopMgr.Ins.askForGoods(this.sType);
    }
}

/** Equipment is compared with the worn piece before it is bought. */
class ShopItem extends ShopItemTbl {
    protected override onTap(): void {
        const good = this.data;
        if (!IsEquipItem(good.idItemType)) super.onTap();
        else if (checkGoodLeft(good)) ui.openFor(WND.equipmentCompare, good, mostToBuy(good), good.shopType);
    }
}
