import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    ENABLE_SSJS,
    EVT_SHOP_GLOBAL_COUNTS,
    EVT_SHOP_GOODS,
    goodsLayout,
    partN,
    s_sys_open_limit,
    SHOP,
    ShopFlag,
    ShopItemTbl,
    shopLookOf,
    SYSTEM,
    ui,
    VQAttrObserver,
    VQShopMgr,
    WND,
    type GoodLook,
} from '#game';
import { SHOP_TICK_MS, SHOP_WND, WndShopBase } from '#late';
import type { AllShopsSkin } from '#types';
import { TEXT } from '#texts';

const shopType1: readonly number[] = [SHOP.premium, SHOP.giftMoney, SHOP.honour, SHOP.viePoints, SHOP.godPk1, SHOP.petEquipment];
/** The points of one shop are won in a contest that can be switched off. */
const isOffered = (type: number) => type !== SHOP.viePoints || !!ENABLE_SSJS;
/** The system that must be open for a tab to show. */
const SYSTEMS: Record<number, number> = { [SHOP.godPk1]: SYSTEM.godPk, [SHOP.petEquipment]: SYSTEM.petEquipmentShop };
const LIMIT_TEXTS: Record<number, number> = { [SHOP.honour]: TEXT.purchaseLimitToday, [SHOP.global]: TEXT.purchaseLimit };

/** The everyday shops as tabs; the server-wide shop stands alone. */
export class WndShopAllNew extends WndShopBase<AllShopsSkin> {
    static get Ins(): WndShopAllNew {
        return Ins(WndShopAllNew);
    }
    static wnd = { id: WND.allShops, skin: 'AllShopsSkin', ...SHOP_WND };

    private curTab: number = SHOP.premium;

    /** Returns whether this window has the shop. */
    OpenFor(type: number): boolean {
        if (!shopType1.includes(type) && type !== SHOP.global) return false;
        this.curTab = type;
        UIMgr.Ins.OpenWindow(WND.allShops);
        return true;
    }

    get CurTab(): number {
        return this.curTab;
    }
    set CurTab(type: number) {
        this.curTab = type;
        this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('shop_110', () => (this.CurTab = ui.GetSelectionVal(this.curSkin?.shop_110)));
        ui.InitList(this.curSkin?.list, [], SubShopItem, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GOODS, this.showGoods);
        this.listen(Observer, EVT_SHOP_GLOBAL_COUNTS, this.showGoods);
        this.every(SHOP_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            isGlobal = this.curTab === SHOP.global;
        if (!skin) return;
        for (const type of [...shopType1, SHOP.global]) {
            const tab = partN(skin, 'shop_', type),
                isOpen = isOffered(type) && (!(type in SYSTEMS) || s_sys_open_limit.Ins.checkOpen(SYSTEMS[type]));
            ui.showInLayout(tab, isOpen && isGlobal === (type === SHOP.global));
            ui.SetBtnText(tab, ui.text(shopLookOf(type).title));
        }
        ui.SetSelectionVal(skin.shop_110, this.curTab);
        skin.frame.title = ui.text(shopLookOf(this.curTab).title);
        ShopFlag.Ins.setClickFlag(this.curTab);
        this.showHead(this.curTab, isGlobal ? TEXT.limitedShopClosesIn : undefined);
        this.showTime();
        this.showGoods();
    }

    private showGoods(): void {
        ui.SetListData(this.curSkin?.list, [...VQShopMgr.Ins.GetShopArr(this.curTab)], this.curTab);
    }

    private showTime(): void {
        if (this.curTab === SHOP.global) this.showCountdown((VQShopMgr.Ins.GetShopByType(SHOP.global)?.GetEndTimecc() ?? 0) / 1000);
        else this.showValue('');
    }
}

class SubShopItem extends ShopItemTbl {
    protected override look(): GoodLook {
        return { limitText: LIMIT_TEXTS[this.data.shopType] };
    }
}
