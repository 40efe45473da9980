import { GetTime, Ins, UIMgr } from '#core';
import {
    AUCTION_SELL_MAX,
    AUCTION_SELL_OPEN_LEV,
    AuctionMgr,
    CHOICE,
    ENABLE_AUCTION,
    GO_AUCTION_TIP_CD,
    MainCommon,
    MINUTE_MS,
    s_sell_auction_goods,
    SessionMgr,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    WndSweepConfirm,
} from '#game';
import type { MaincityAuctionPromptSkin } from '#types';

/** Tells the player, now and then, that he holds goods which he could sell. */
export class WndAuctionCanSellConfirm extends WndBase<MaincityAuctionPromptSkin> {
    static get Ins(): WndAuctionCanSellConfirm {
        return Ins(WndAuctionCanSellConfirm);
    }
    static wnd = { id: WND.auctionSellPrompt, skin: 'Maincity_auction_promptSkin', need_black: true };

    private prevOpenTime = 0;

    openFor(): void {
        if (ENABLE_AUCTION !== 1 || !WndSweepConfirm.Ins.needCheck(CHOICE.offerToSell)) return;
        if (!MainCommon.CheckOpen(AUCTION_SELL_OPEN_LEV) || AuctionMgr.Ins.SellNum >= AUCTION_SELL_MAX) return;
        if (!s_sell_auction_goods.Ins.GetAll().some(good => VQComAttrMgr.Ins.QueryAmount(good.itemType))) return;
        if (this.prevOpenTime && GetTime() - this.prevOpenTime < GO_AUCTION_TIP_CD * MINUTE_MS) return;
        this.prevOpenTime = GetTime();
        UIMgr.Ins.OpenWindow(WND.auctionSellPrompt);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', () => {
            ui.openFor(WND.auctionSell);
            this.SimpleClose();
        });
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetSelected(this.curSkin?.check, false);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        SessionMgr.Ins.setSession(CHOICE.offerToSell, !ui.IsSelected(this.curSkin?.check));
    }
}
