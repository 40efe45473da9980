import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_SHOP_GLOBAL_COUNTS,
    EVT_SHOP_GOODS,
    goodsLayout,
    MainCommon,
    SHOP,
    ShopItemTbl,
    SYSTEM,
    ui,
    VQShopMgr,
    WND,
    type GoodLook,
} from '#game';
import { SHOP_TICK_MS, WndShopBase } from '#late';
import type { ServerWideShopSkin } from '#types';
import { TEXT } from '#texts';

/** The shop whose stock all players of a server share. */
export class WndTreasureShop extends WndShopBase<ServerWideShopSkin> {
    static get Ins(): WndTreasureShop {
        return Ins(WndTreasureShop);
    }
    static wnd = { id: WND.serverWideShop, skin: 'ServerWideShopSkin', need_black: true };

    OpenFor(): void {
        if (MainCommon.requireSystem(SYSTEM.serverWideShop)) UIMgr.Ins.OpenWindow(WND.serverWideShop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TreasureShopTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GLOBAL_COUNTS, this.OnUpdateUI);
        this.every(SHOP_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showHead(SHOP.global);
        ui.SetListData(this.curSkin?.list, VQShopMgr.Ins.GetShopArr(SHOP.global).toSorted(VQShopMgr.Ins.GOODS_SORT));
        this.showTime();
    }

    private showTime(): void {
        this.showCountdown(VQShopMgr.Ins.GetRefrehTime(SHOP.global));
    }
}

/** Cells with two limits need more room than others. */
const CELL_HEIGHT = 276;

class TreasureShopTbl extends ShopItemTbl {
    constructor() {
        super();
        this.height = CELL_HEIGHT;
    }

    override OnDataChg(): void {
        super.OnDataChg();
        const { globalHasBuyNum, globalMaxBuyNum, isSoldOutOnServer } = this.data;
        ui.showInLayout(this.parts.limit1, globalMaxBuyNum > 0);
        ui.SetTextByFlag(this.parts.limit1, ui.text(TEXT.boughtByWholeServer, globalHasBuyNum, globalMaxBuyNum), !isSoldOutOnServer);
    }

    protected override look(): GoodLook {
        return { limitText: TEXT.purchaseLimit };
    }
}
