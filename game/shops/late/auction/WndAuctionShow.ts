import { Ins, Observer } from '#core';
import { AUCTION_SELL_MAX, AuctionMgr, EVT_AUCTION_OWN_LISTINGS, s_sell_auction_goods, ui, WND, WndBase } from '#game';
import { AuctionGoodsTbl } from '#late';
import type { MaincityAuctionShowSkin } from '#types';
import { TEXT } from '#texts';

/** Every good that the personal market accepts. */
export class WndAuctionShow extends WndBase<MaincityAuctionShowSkin> {
    static get Ins(): WndAuctionShow {
        return Ins(WndAuctionShow);
    }
    static wnd = { id: WND.auctionPreview, skin: 'Maincity_auction_showSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(
            this.curSkin?.list,
            s_sell_auction_goods.Ins.GetAll().map(good => ({ good, isHeld: false })),
            AuctionGoodsTbl,
        );
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AUCTION_OWN_LISTINGS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.num, TEXT.itemsLeftToOffer, AUCTION_SELL_MAX - AuctionMgr.Ins.SellNum);
    }
}
