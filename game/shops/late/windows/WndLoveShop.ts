import { HorizontalLayout } from '#engine';
import { Ins, Observer } from '#core';
import { EVT_SHOP_GOODS, goodsLayout, SHOP, shopLookOf, ui, VQShopMgr, WND } from '#game';
import { LookGoodTbl, SHOP_WND, ShopTabTbl, WndShopBase } from '#late';
import type { LoveShopSkin } from '#types';
import { TEXT } from '#texts';

const sTypeArr: readonly number[] = [SHOP.love, SHOP.loveLooks];

/** The two shops for couples. */
export class WndLoveShop extends WndShopBase<LoveShopSkin> {
    static get Ins(): WndLoveShop {
        return Ins(WndLoveShop);
    }
    static wnd = { id: WND.loveShop, skin: 'LoveShopSkin', ...SHOP_WND };

    private showType = sTypeArr[0];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.loveShopRulesTitle, TEXT.loveShopRules));
        ui.InitList(this.curSkin?.menu_list, [], ShopTabTbl, Object.assign(new HorizontalLayout(), { gap: 4 }));
        ui.InitList(this.curSkin?.shop_item_list, [], LookGoodTbl, goodsLayout(2));
    }

    override OnInit(): void {
        super.OnInit();
        this.showType = sTypeArr[0];
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        for (const type of sTypeArr) VQShopMgr.Ins.askForGoods(type);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(
            this.curSkin?.menu_list,
            sTypeArr
                .filter(type => VQShopMgr.Ins.GetShopArr(type).length)
                .map(type => ({
                    label: ui.text(shopLookOf(type).title),
                    isChosen: type === this.showType,
                    choose: () => this.updSel(type),
                })),
        );
        this.showHead(this.showType, TEXT.loveShopkeeperNote);
        ui.SetListData(this.curSkin?.shop_item_list, [...VQShopMgr.Ins.GetShopArr(this.showType)], this.showType);
    }

    updSel(type: number, force = false): void {
        if (type === this.showType && !force) return;
        this.showType = type;
        this.OnUpdateUI();
    }
}
