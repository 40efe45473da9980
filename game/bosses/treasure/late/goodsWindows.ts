import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    AUCTION_SELL_MAX,
    AuctionMgr,
    BaseItemRenderer,
    CHOICE,
    clockText,
    EVT_AUCTION_OWN_LISTINGS,
    EVT_SHOP_FREE_REFRESHED,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    EVT_SHOP_REFRESH_STATE,
    EVT_TEMP_BAG,
    Flag,
    FLAG,
    ITEM,
    MainCommon,
    s_item_type,
    s_sell_auction_goods,
    SHOP,
    ShopRefreshMgr,
    TMBoxMgr,
    TREASURE_DOT,
    TREASURE_SHOP_DISCOUNT,
    TREASURE_SHOP_MAX_REFRESH_TIMES,
    ui,
    UIFlyWndMgr,
    VQShopMgr,
    WND,
    WndBase,
    WndConfirm,
    WndSweepConfirm,
    YES_NO,
    type s_shop_item,
} from '#game';
import { MsgVX2 } from '#late';
import type { JbxTblSkin, TMBoxSkin, TMShopSkin } from '#types';
import { TEXT } from '#texts';

const GOODS = [1, 2, 3, 4, 5, 6] as const;
const TICK_MS = 500;

const priceQuestion = (item: number, price: number) => ui.text(TEXT.askBuyTreasureGood, s_item_type.Ins.QueryName(item), price);

/** Six goods for treasure hunters, which can be bought together for less, and renewed for free now and then. */
export class WndTMShop extends WndBase<TMShopSkin> {
    static get Ins(): WndTMShop {
        return Ins(WndTMShop);
    }
    static wnd = { id: WND.treasureMapShop, skin: 'TMShopSkin', need_black: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.treasureMapShop);
    }

    private get goods(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(SHOP.treasureMap).slice(0, GOODS.length);
    }
    private get refreshes() {
        return ShopRefreshMgr.Ins.GetShopRefItem(SHOP.treasureMap);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const n of GOODS) {
            this.AddEvt(`receive${n}`, () => this.onBuy(n));
            this.AddEvt(`item${n}`, MainCommon.ShowItemTip);
        }
        this.AddEvt('buy', this.onBuyAll);
        this.AddEvt('get_free', this.onRefresh);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOPS, EVT_SHOP_GOODS]) this.listen(Observer, event, this.showData);
        this.listen(Observer, EVT_SHOP_REFRESH_STATE, this.updRefresh);
        const ask = () => VQShopMgr.Ins.askForGoods(SHOP.treasureMap);
        this.listen(Observer, EVT_SHOP_FREE_REFRESHED, () => {
            ask();
            UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.treasureGoodsRefreshed);
        });
        this.bindDot(this.curSkin?.flag, FLAG.treasureTask, () => Flag.Get(FLAG.treasureTask, TREASURE_DOT.freeRefresh));
        this.every(TICK_MS, this.showTime);
        ask();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showData();
        this.updRefresh();
    }

    private showData(): void {
        const skin = this.curSkin,
            { goods } = this;
        if (!skin) return;
        for (const n of GOODS) {
            const good = goods[n - 1],
                isLeft = !!good && good.hasByeNum < good.canbyeNum;
            ui.ShowCtrl(skin[`item${n}`].parent, !!good);
            if (!good) continue;
            MainCommon.SetItemByIdEff(skin[`item${n}`], good.idItemType, good.unItemAmount);
            ui.SetImgEx(skin[`icon${n}`], good.usCellType);
            ui.SetText(skin[`cost${n}`], good.unCellPrice);
            ui.SetText(skin[`item_name${n}`], good.title);
            ui.SetTextByFlag(skin[`limit${n}`], `(${good.hasByeNum}/${good.canbyeNum})`, isLeft);
            ui.ShowCtrl(skin[`sellout${n}`], !isLeft);
            ui.SetEnable(skin[`receive${n}`], isLeft);
            ui.SetBtnText(skin[`receive${n}`], ui.text(isLeft ? TEXT.buyTreasureGood : TEXT.treasureGoodSoldOut));
        }
        const { total, discounted } = this.allBuyCost();
        ui.SetStr(skin.title2, TEXT.originalPriceInPremium, total);
        ui.SetStr(skin.title1, TEXT.discountPriceInPremium, discounted);
        ui.SetEnable(skin.buy, total > 0);
        ui.ShowCtrl(skin.buy_all_g, total > 0);
    }

    /** All goods for premium money of which none was bought yet. */
    private allBuyCost() {
        const total = this.goods
            .filter(good => good.usCellType === ITEM.premiumMoney && !good.hasByeNum)
            .reduce((sum, good) => sum + good.unCellPrice, 0);
        return { total, discounted: Math.floor((total * Math.round(100 * TREASURE_SHOP_DISCOUNT)) / 100) };
    }

    private onBuy(n: number): void {
        const good = this.goods[n - 1];
        if (!good || !MainCommon.requireItems(good.usCellType, good.unCellPrice)) return;
        if (good.usCellType !== ITEM.premiumMoney) return void VQShopMgr.Ins.sendOrder(good, 1);
        askToPay(
            () =>
                !good.isSoldOut && this.goods.some(one => one.goodID === good.goodID)
                    ? priceQuestion(good.usCellType, good.unCellPrice)
                    : '',
            () => VQShopMgr.Ins.sendOrder(good, 1),
        );
    }

    private onBuyAll(): void {
        const { discounted } = this.allBuyCost();
        if (!MainCommon.requireItems(ITEM.premiumMoney, discounted)) return;
        askToPay(
            () => (discounted === this.allBuyCost().discounted ? priceQuestion(ITEM.premiumMoney, discounted) : ''),
            () => MsgVX2.ShopOneKeyBuy(SHOP.treasureMap).send(),
        );
    }

    private onRefresh(): void {
        const refresh = () => MsgVX2.ShopRefreshWithRateReq(SHOP.treasureMap).send();
        if (!this.refreshes?.u8FreeNum) ui.refuse(TEXT.noFreeGoodsRefreshesLeft);
        else if (this.goods.some(good => good.usCellType === ITEM.money && !good.isSoldOut))
            WndConfirm.Ins.openForFilter(ui.text(TEXT.askRefreshUnboughtGoods), YES_NO, this, refresh);
        else refresh();
    }

    private updRefresh(): void {
        const skin = this.curSkin,
            left = this.refreshes?.u8FreeNum ?? 0;
        ui.SetTextByFlag(skin?.num, `${left}/${TREASURE_SHOP_MAX_REFRESH_TIMES}`, left > 0);
        ui.toggleAbleShow(skin?.get_free, left > 0, TEXT.noFreeGoodsRefreshesLeft);
        ui.ShowCtrl(skin?.time_g, left < TREASURE_SHOP_MAX_REFRESH_TIMES);
        this.showTime();
    }

    private showTime(): void {
        const left = ShopRefreshMgr.Ins.GetLeftTime(SHOP.treasureMap);
        ui.SetText(this.curSkin?.left_time, left ? clockText(left) : '');
    }
}

/** Price at which the auction begins; 0 for what it doesn't take. */
const saleOf = (type: number) => s_sell_auction_goods.Ins.QueryByType(type);
const startPrice = (type: number) => saleOf(type)?.initPrice ?? 0;

interface Find {
    id: number;
    type: number;
}

/** A bag holds far fewer; more would only freeze the page. */
const MOST_OF_A_KIND = 999;

const mayAuction = () => AuctionMgr.Ins.SellNum < AUCTION_SELL_MAX || ui.refuse(TEXT.auctionPlacesUsed);

/** What the treasure map has brought, piece by piece: all of it goes into the bag, or to the auction. */
export class WndTMBox extends WndBase<TMBoxSkin> {
    static get Ins(): WndTMBox {
        return Ins(WndTMBox);
    }
    static wnd = { id: WND.temporaryBox, skin: 'TMBoxSkin', need_black: true };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.temporaryBox);
    }

    private get finds(): Find[] {
        return Object.values(TMBoxMgr.Ins.GetTempBackpackItemInfo())
            .flatMap(({ idTempItem: id, u32ItemType: type, u32Num }) =>
                Array.from({ length: Math.min(u32Num, MOST_OF_A_KIND) }, () => ({ id, type })),
            )
            .sort((a, b) => b.type - a.type);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.treasureBoxRulesTitle, TEXT.treasureBoxRules));
        this.AddEvt('get', () =>
            WndConfirm.Ins.openForFilter(ui.text(TEXT.askTakeAllTreasures), YES_NO, this, () => MsgVX2.GetTempBackpack().send()),
        );
        this.AddEvt('sell', this.onSellAll);
        ui.InitList(this.curSkin?.list, [], TMBoxItemTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_TEMP_BAG, EVT_AUCTION_OWN_LISTINGS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { finds } = this,
            hasFinds = finds.length > 0;
        ui.SetStr(skin?.num, TEXT.itemsOffered, AuctionMgr.Ins.SellNum, AUCTION_SELL_MAX);
        ui.SetListData(skin?.list, finds);
        ui.ShowCtrl(skin?.none, !hasFinds);
        ui.ShowCtrl(skin?.get_flag, hasFinds);
        ui.SetEnable(skin?.get, hasFinds);
        ui.toggleAbleShow(
            skin?.sell,
            finds.some(it => startPrice(it.type)),
            TEXT.noTreasureToAuction,
        );
    }

    private onSellAll(): void {
        if (mayAuction())
            WndSweepConfirm.Ins.askOrAct(ui.text(TEXT.askAuctionAllTreasures), CHOICE.sellAllTreasures, () => {
                for (const { id } of this.finds.filter(it => startPrice(it.type))) MsgVX2.AuctionSellFromTempBackpack(id).send();
            });
    }
}

class TMBoxItemTbl extends BaseItemRenderer<JbxTblSkin, Find> {
    static skin = 'jbx_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('Item', MainCommon.ShowItemTip);
        this.AddEvt('get', this.onSell);
    }

    override OnDataChg(): void {
        const { parts } = this,
            price = startPrice(this.data.type),
            item = s_item_type.Ins.Query(this.data.type);
        MainCommon.SetItemById(parts.Item, this.data.type, 1);
        ui.SetText(parts.skillname_1, item?.name ?? '');
        ui.SetTextFlow(parts.skill_t_1, item?.desc ?? '');
        ui.SetText(parts.cost1, price ? ui.text(TEXT.startingPrice, price) : '');
        ui.ShowCtrl(parts.get, price > 0);
    }

    private onSell(): void {
        const { id, type } = this.data;
        if (mayAuction())
            WndSweepConfirm.Ins.askOrAct(
                ui.text(TEXT.askAuctionTreasure, s_item_type.Ins.QueryName(type), startPrice(type), saleOf(type)?.maxPrice),
                CHOICE.sellTreasure,
                () => MsgVX2.AuctionSellFromTempBackpack(id).send(),
            );
    }
}
