import { Ins, Observer } from '#core';
import {
    EVT_SHOP_GOODS,
    IconInfoMgr,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    partN,
    stampGood,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    SHOP,
} from '#game';
import { buyOne } from '#late';
import type { ClimbStoreSkin } from '#types';
import { TEXT } from '#texts';

const COSTS = 2;

/** Sells one rare thing for what the climb has brought. */
export class WndDengXianStore extends WndBase<ClimbStoreSkin> {
    static get Ins(): WndDengXianStore {
        return Ins(WndDengXianStore);
    }
    static wnd = { id: WND.climbingStore, skin: 'ClimbStoreSkin', need_black: true };

    private get good() {
        return VQShopMgr.Ins.GetShopArr(SHOP.climb)?.[0];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_get', this.OnBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.climbShopCurrency, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { good, curSkin: skin } = this;
        if (!skin || !good) return;
        MainCommon.SetBuyItem(skin.Sheng_pet_0, good.idItemType, false, true);
        for (let n = 0; n < COSTS; n++) {
            const cost = good.costInfo[n],
                label = partN(skin, 'buy_text', n);
            for (const part of [label, partN(skin, 'buy_sp', n)]) ui.ShowCtrl(part, !!cost?.costNum);
            if (!cost?.costNum) continue;
            ui.SetStr(label, TEXT.progressOfNeeded, VQComAttrMgr.Ins.QueryAmount(cost.costItem), cost.costNum);
            ui.SetTxtColor(label, MainCommon.CheckItemNum(cost.costItem, cost.costNum) ? PAPER_COLOR.green : PAPER_COLOR.red);
            ui.SetImg(partN(skin, 'buy_sp', n), IconInfoMgr.Ins.QueryItem(cost.costItem));
        }
        stampGood(skin.sellout, good);
        ui.toggleAbleShow(skin.bt_get, good.left > 0 && good.checkBuyCost(), good.left ? () => buyOne(good) : TEXT.purchaseLimitReached);
    }

    private OnBuy(): void {
        if (this.good) buyOne(this.good);
    }
}
