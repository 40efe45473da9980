import { Ins, Observer, UIMgr } from '#core';
import {
    EVT_LOOP_ACHIEVES,
    EVT_SHOP_GOODS,
    goodsLayout,
    LOOP_KIND,
    LoopAchieveMgr,
    partN,
    ShopItemTbl,
    ui,
    VQShopMgr,
    WND,
    type GoodLook,
    type s_loop_achieve_item,
} from '#game';
import { dropItemOf, leftTimeText, loopOf, loopsOfKind, WndLoopPage } from '#late';
import type { LoopShopSkin } from '#types';

/** The shops of the loop activities of one kind. */
export class WndLoopAchieveShop extends WndLoopPage<LoopShopSkin> {
    static get Ins(): WndLoopAchieveShop {
        return Ins(WndLoopAchieveShop);
    }
    static wnd = { id: WND.loopAchievementShop, skin: 'loop_shopSkin', zVal: WND.loopAchievementHub - 1, need_black: true };

    /** The activity whose shop is shown, and all whose shops are open. */
    private loop?: s_loop_achieve_item;
    private shopItems: s_loop_achieve_item[] = [];

    openFor(type: number = LOOP_KIND.drops, group = 0, order = 0): void {
        const loop = loopOf({ type, group, order });
        if (!loop) return;
        this.loop = loop;
        UIMgr.Ins.OpenWindow(WND.loopAchievementShop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], LoopGoodTbl, goodsLayout());
        this.AddRbtEvt('shop_1', () => {
            this.loop = this.shopItems[ui.GetSelectionVal(this.curSkin?.shop_1) - 1] ?? this.loop;
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOP_GOODS, EVT_LOOP_ACHIEVES]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        const { curSkin: skin, loop: asked } = this,
            shops = VQShopMgr.Ins;
        if (!skin || !asked) return;
        this.shopItems = loopsOfKind(asked.type).filter(it => it.shop_type && shops.getLeftTime(it.shop_type) > 0);
        const page = Math.max(
                0,
                this.shopItems.findIndex(it => it.shop_type === asked.shop_type),
            ),
            loop = (this.loop = this.shopItems[page] ?? asked);
        super.OnUpdateUI();
        for (let k = 1, button; (button = partN(skin, 'shop_', k)); k++) {
            ui.showInLayout(button, k <= this.shopItems.length);
            ui.SetBtnText(button, this.shopItems[k - 1]?.shop_name ?? '');
        }
        ui.SetSelectionVal(skin.shop_1, page + 1);
        ui.SetListData(skin.list, shops.GetShopArr(loop.shop_type).toSorted(shops.GOODS_SORT), loop.shop_type);
        skin.held.show(dropItemOf(loop));
    }

    protected showTime(): void {
        const { loop } = this;
        if (loop) ui.SetText(this.curSkin?.times, leftTimeText(LoopAchieveMgr.Ins.getLeftTimeToHide(loop.type, loop.group, loop.order)));
    }
}

class LoopGoodTbl extends ShopItemTbl {
    protected override look(): GoodLook {
        return { byOldPrice: true };
    }
}
