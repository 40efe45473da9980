import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    EVT_VIE_SHOP_RESETS,
    goodsLayout,
    ITEM,
    MainCommon,
    MsgShop,
    ownAttr,
    s_vip_2,
    SHOP,
    SHOP_RESET_RIGHTS,
    ShopItemTbl,
    shopResetsLeft,
    SSJS_SHOP_RE_COST,
    ui,
    VQAttrObserver,
    VQShopMgr,
    WND,
} from '#game';
import { SHOP_TICK_MS, SHOP_WND, WndShopBase } from '#late';
import type { PointsShopSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = SHOP.viePoints;
const RESET_GUARD_MS = 500;

/** The points shop of the vie battle. Its goods change daily, and with each paid reset. */
export class WndShopSSJS extends WndShopBase<PointsShopSkin> {
    static get Ins(): WndShopSSJS {
        return Ins(WndShopSSJS);
    }
    static wnd = { id: WND.vieBattleShop, skin: 'PointsShopSkin', ...SHOP_WND };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.viePointShopRulesTitle, TEXT.viePointShopRules));
        this.AddClickCTEvt('get_new', this.onReset, this, RESET_GUARD_MS);
        ui.InitList(this.curSkin?.list, [], ShopItemTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipLevel, this.OnUpdateUI);
        for (const event of [EVT_VIE_SHOP_RESETS, EVT_SERVER_DAY, EVT_SHOPS, EVT_SHOP_GOODS]) this.listen(Observer, event, this.OnUpdateUI);
        this.every(SHOP_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showHead(TYPE, TEXT.nextGoodsIn);
        ui.SetListData(this.curSkin?.list, [...VQShopMgr.Ins.GetShopArr(TYPE)]);
        ui.SetImgEx(this.curSkin?.need_item, ITEM.premiumMoney);
        ui.SetText(this.curSkin?.need_money, SSJS_SHOP_RE_COST);
        this.showResets();
        this.showTime();
    }

    /** The resets left, and the VIP level that allows more. */
    private showResets(): void {
        const skin = this.curSkin,
            right = SHOP_RESET_RIGHTS[TYPE],
            vip = ownAttr(ATTR.vipLevel),
            better = s_vip_2.Ins.GetNextPriVip(right, vip);
        ui.showInLayout(skin?.tips, better > vip);
        ui.SetStr(skin?.tips, TEXT.vipShopResetsPerDay, better, s_vip_2.Ins.Query(right, better));
        ui.showInLayout(skin?.left_times, vip >= s_vip_2.Ins.GetMinVip(right));
        ui.SetStr(skin?.left_times, TEXT.shopResetsLeftToday, shopResetsLeft(TYPE));
        ui.toggleAbleShow(skin?.get_new, shopResetsLeft(TYPE) > 0, TEXT.shopResetsOfDayUsed);
    }

    private showTime(): void {
        this.showCountdown((VQShopMgr.Ins.GetShopByType(TYPE)?.GetRefreshTimecc() ?? 0) / 1000);
    }

    private onReset(): void {
        if (MainCommon.requireItems(ITEM.premiumMoney, SSJS_SHOP_RE_COST)) MsgShop.AskShopReset(TYPE).send();
    }
}
