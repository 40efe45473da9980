import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    AUCTION_MENU,
    AUCTION_SELL_MAX,
    AuctionFlag,
    AuctionMgr,
    BaseItemRenderer,
    DEPTH,
    EVT_AUCTION_OWN_LISTINGS,
    GetAuctionSelStr,
    ITEM,
    MainCommon,
    MsgCard2,
    s_item_type,
    s_sell_auction_goods,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type s_sell_auction_goods_item,
} from '#game';
import { DropDown, showAuctionGoods, WndAuction, MsgML2 } from '#late';
import type { MaincityAuctionSellSkin, MaincityAuctiontblSkin3 } from '#types';
import { TEXT } from '#texts';

const ALL = 0;

/** The goods in the bag that can be put up, one row for each unit. */
export class WndAuctionSell extends WndBase<MaincityAuctionSellSkin> {
    static get Ins(): WndAuctionSell {
        return Ins(WndAuctionSell);
    }
    static wnd = { id: WND.auctionSell, skin: 'Maincity_auction_sellSkin', zVal: DEPTH.auctionSale, need_black: true };

    private stype = 2;
    private sorts?: DropDown;

    set Stype(sortType: number) {
        this.stype = sortType;
        this.updList();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvt('skip', this.updList, this, Event.CHANGE);
        this.sorts = new DropDown(skin.title1, skin.sort_list1, GetAuctionSelStr, sortType => (this.Stype = sortType));
        ui.InitList(skin.list, [], AuctionGoodsTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AUCTION_OWN_LISTINGS, this.OnUpdateUI);
        for (const { itemType } of s_sell_auction_goods.Ins.GetAll()) this.listen(VQAttrObserver, itemType, this.updList);
        if (!this.goods.length) this.stype = ALL;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        AuctionFlag.Ins.SetNotice(false);
        ui.SetStr(this.curSkin?.num, TEXT.itemsOffered, AuctionMgr.Ins.SellNum, AUCTION_SELL_MAX);
        this.sorts?.fold();
        this.updList();
    }

    /** The goods of the chosen kind. */
    private get goods(): s_sell_auction_goods_item[] {
        return s_sell_auction_goods.Ins.GetCanOn(this.stype).filter(it => !this.stype || it.sort_type === this.stype);
    }

    private updList(): void {
        const { curSkin: skin, goods } = this;
        if (ui.IsSelected(skin?.skip)) goods.sort(s_sell_auction_goods.Ins.SortPriceDesc);
        ui.SetListData(
            skin?.list,
            goods.map(good => ({ good, isHeld: true })),
        );
        ui.ShowCtrl(skin?.empty, !goods.length);
        this.sorts?.show(AuctionMgr.Ins.SellSortArr, this.stype);
    }
}

/** A good that the market accepts; one that is held can be put up. */
export class AuctionGoodsTbl extends BaseItemRenderer<MaincityAuctiontblSkin3, { good: s_sell_auction_goods_item; isHeld: boolean }> {
    static skin = 'Maincity_auctiontblSkin3';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
        this.AddEvt('on', this.onPutUp);
        this.AddEvt('use', () => MsgCard2.CreateUSEITEM_REQ(this.data.good.itemType, 1).send());
    }

    override OnDataChg(): void {
        const { good, isHeld } = this.data;
        showAuctionGoods(this.parts, { type: good.itemType, count: 1 });
        ui.SetStr(this.parts.state1, TEXT.lotPrices, good.initPrice, good.maxPrice);
        ui.ShowCtrl(this.parts.on, isHeld);
        ui.ShowCtrl(this.parts.use, isHeld && good.itemType >= ITEM.firstUsableItem && good.itemType < ITEM.firstJewel);
    }

    private onPutUp(): void {
        if (AuctionMgr.Ins.SellNum >= AUCTION_SELL_MAX) return void ui.refuse(TEXT.offeredItemsLimit, AUCTION_SELL_MAX);
        const { itemType, initPrice, maxPrice } = this.data.good;
        const baby = VQComAttrMgr.Ins.GetItemTypeArr(itemType).find(item => item.IsUnsureBaby());
        const question = () =>
            VQComAttrMgr.Ins.QueryAmount(itemType)
                ? ui.text(TEXT.askOfferItem, s_item_type.Ins.QueryName(itemType), initPrice, maxPrice)
                : '';
        askToPay(question, () => {
            if (!(baby ? MsgML2.AskAuctionSellEx(baby.ID) : MsgML2.AskAuctionSell(itemType)).send()) return;
            WndAuction.Ins.setMenuId(AUCTION_MENU.own);
            UIMgr.Ins.CloseWindow(WND.auctionSell);
        });
    }
}
