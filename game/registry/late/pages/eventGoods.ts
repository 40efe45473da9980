import {
    ATTR,
    BaseItemRenderer,
    checkGoodLeft,
    ITEM,
    MainCommon,
    ownAttr,
    partN,
    purchasesText,
    stampGood,
    ui,
    VQShopMgr,
    type s_shop_item,
} from '#game';
import type { EventGoodTblSkin, ExchangeTblSkin } from '#types';
import { TEXT } from '#texts';

const COSTS = 3;

/** Buys one piece, or tells what is lacking. */
export function buyOne(good: s_shop_item): void {
    if (checkGoodLeft(good) && good.checkBuyCost(1, true)) VQShopMgr.Ins.SendBuy(good);
}

type GoodParts = Pick<EventGoodTblSkin, 'item' | 'item_name' | 'need' | 'buy' | 'flag'>;

function showGoodParts(parts: GoodParts, good: s_shop_item): void {
    const { idItemType, unItemAmount, title, limit, left, saleLev, vipLev } = good;
    MainCommon.SetItemByIdEff(parts.item, idItemType, unItemAmount);
    ui.SetText(parts.item_name, title);
    ui.SetTextByFlag(parts.need, limit ? purchasesText(good) : '', left > 0);
    ui.SetBtnText(parts.buy, ui.text(left ? TEXT.exchange : good.isOwned ? TEXT.alreadyOwned : TEXT.exchangedOut));
    // Premium money can be recharged; what is collected shows that it lacks.
    const isReady = good.costsOf().some(it => it.costItem === ITEM.premiumMoney) || good.checkBuyCost(1);
    ui.toggleAbleShow(parts.buy, left > 0 && isReady, left ? () => buyOne(good) : undefined);
    const isAllowed = saleLev <= ownAttr(ATTR.level) && vipLev <= ownAttr(ATTR.vipLevel);
    ui.ShowCtrl(parts.flag, isAllowed && VQShopMgr.Ins.IsCanBuyItem(good));
}

/** A good with its prices as numbers: two stand in a row. */
export class EventGoodTbl extends BaseItemRenderer<EventGoodTblSkin, s_shop_item> {
    static skin = 'EventGoodTblSkin';
    static columns = 2;

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.buy, () => this.onBuy(), this);
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    protected onBuy(): void {
        buyOne(this.data);
    }

    /** Why the player may not buy it yet, whatever he holds; nothing for most goods. */
    protected get lack(): string {
        return '';
    }

    override OnDataChg(): void {
        const { parts, data: good, lack } = this,
            costs = good.costsOf(),
            price = costs[0]?.costNum ?? 0;
        showGoodParts(parts, good);
        if (lack && good.left) {
            ui.toggleAbleShow(parts.buy, false, lack);
            ui.ShowCtrl(parts.flag, false);
        }
        for (let i = 0; i < COSTS; i++) {
            const n = i + 1;
            ui.showInLayout(partN(parts, 'cost_g', n), !!costs[i]);
            if (!costs[i]) continue;
            ui.SetImgEx(partN(parts, 'img', n), costs[i].costItem);
            ui.SetText(partN(parts, 'cost', n), MainCommon.MoneyFormate(costs[i].costNum));
        }
        const isCheaper = good.uOldPrice > price;
        ui.ShowCtrl(parts.zhekou, isCheaper);
        if (isCheaper) ui.SetStr(parts.discount, TEXT.discount, +((price / good.uOldPrice) * 10).toFixed(1));
        ui.showInLayout(parts.former, isCheaper);
        ui.SetStr(parts.former, TEXT.formerGoodPrice, MainCommon.MoneyFormate(good.uOldPrice));
        stampGood(parts.sellout, good);
    }
}

/** A good beside the things that it takes, in a row of its own. */
export class ExchangeTbl extends BaseItemRenderer<ExchangeTblSkin, s_shop_item> {
    static skin = 'ExchangeTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.buy, () => buyOne(this.data), this);
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const { parts, data: good } = this,
            costs = good.costsOf();
        showGoodParts(parts, good);
        MainCommon.ShowGiftAuto(
            costs.map(it => ({ itemtype: it.costItem, item_data: it.costNum })),
            parts,
            'item',
        );
    }
}
