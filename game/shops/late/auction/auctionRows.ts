import type { Label } from '#engine';
import { TapMeaning } from '#core';
import {
    askToPay,
    AUCTION_MENU,
    AuctionMgr,
    BaseItemRenderer,
    CheckClickDT,
    CHOICE,
    clockText,
    ITEM,
    MainCommon,
    ui,
    type AuctionItem,
} from '#game';
import { WndAuction, MsgML2 } from '#late';
import type { ItemSkin, MaincityAuctiontblSkin, MaincityAuctiontblSkin2 } from '#types';
import { TEXT } from '#texts';

const TAP_GAP_MS = 500;

/** The icon and name of what is auctioned. */
export function showAuctionGoods(parts: { item: ItemSkin; item_name: Label }, { type, count }: { type: number; count: number }): void {
    MainCommon.SetItemById(parts.item, type, count, { effect: true });
    MainCommon.SetItemName(parts.item_name, type, count);
}

/** A lot to bid on. Its window redraws it every second. */
export class AuctionTbl extends BaseItemRenderer<MaincityAuctiontblSkin, AuctionItem> {
    static skin = 'Maincity_auctiontblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
        this.AddEvt('bid', this.onBid);
        this.AddEvt('fix', this.onBuyOut);
    }

    override OnDataChg(): void {
        const { state1, state2, bidding, fixed } = this.parts;
        const { goodId, goods, userId, nextBid, maxPrice } = this.data;
        TapMeaning.Ins.setSubject(this, goodId);
        showAuctionGoods(this.parts, goods);
        ui.showInLayout(state1, !!userId && !MainCommon.IsMe(userId));
        ui.showInLayout(state2, MainCommon.IsMe(userId));
        ui.SetText(bidding, nextBid);
        ui.SetText(fixed, maxPrice);
        this.showTime();
    }

    showTime(): void {
        const { goodId, userId, activityId, lefTime, curPrice } = this.data,
            isPersonal = activityId === AUCTION_MENU.personal;
        if (isPersonal) ui.SetStr(this.parts.bidding_now, TEXT.auctionTimeLeft, clockText(lefTime));
        else ui.SetStr(this.parts.bidding_now, TEXT.currentBidPrice, curPrice);
        ui.SetText(this.parts.left_time, isPersonal ? '' : clockText(lefTime));
        // A lot whose time is up stands here until the server has closed it.
        const why = !lefTime ? TEXT.lotNoLongerForSale : AuctionMgr.Ins.isOwn(goodId) ? TEXT.lotIsYours : 0;
        // The highest bidder would only pay more by another bid.
        ui.toggleAbleShow(this.parts.bid, !why && !MainCommon.IsMe(userId), why || TEXT.ownBidLeads);
        ui.toggleAbleShow(this.parts.fix, !why, why);
    }

    // By the time a question is answered the row may show another lot.

    private onBid(): void {
        if (!CheckClickDT(this.parts.bid, TAP_GAP_MS)) return;
        const { goodId, goodName } = this.data,
            type = WndAuction.Ins.CurType,
            price = () => AuctionMgr.Ins.GetLot(type, goodId)?.nextBid ?? 0;
        askToPay(
            () => (price() ? ui.text(TEXT.askBid, price(), goodName) : ''),
            () => MainCommon.requireItems(ITEM.premiumMoney, price()) && MsgML2.AskAuctionAdd(type, goodId).send(),
            CHOICE.bid,
        );
    }

    private onBuyOut(): void {
        if (!CheckClickDT(this.parts.fix, TAP_GAP_MS)) return;
        const { goodId, maxPrice, goodName } = this.data,
            type = WndAuction.Ins.CurType;
        askToPay(
            () => (AuctionMgr.Ins.GetLot(type, goodId) ? ui.text(TEXT.askBuyLotOutright, maxPrice, goodName) : ''),
            () => MainCommon.requireItems(ITEM.premiumMoney, maxPrice) && MsgML2.AskAuctionGet(type, goodId).send(),
        );
    }
}

/** One of the player's own listings. */
export class SellTbl extends BaseItemRenderer<MaincityAuctiontblSkin2, AuctionItem> {
    static skin = 'Maincity_auctiontblSkin2';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        showAuctionGoods(this.parts, this.data.goods);
        this.showTime();
    }

    showTime(): void {
        const { lefTime, maxPrice } = this.data,
            state = ui.text(AuctionMgr.Ins.CanShow(lefTime) ? TEXT.lotOnSale : TEXT.lotEndsSoon);
        ui.SetStr(this.parts.state1, TEXT.lotOutrightPrice, state, maxPrice);
    }
}
