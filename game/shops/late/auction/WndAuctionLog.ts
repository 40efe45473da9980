import { Ins, Observer, UIMgr } from '#core';
import {
    AUCTION,
    AuctionFlag,
    auctionGoods,
    AuctionMgr,
    BaseItemRenderer,
    BID_STATE,
    EVT_AUCTION_ITEM_GONE,
    EVT_AUCTION_LOG,
    EVT_AUCTION_OWN_LOG,
    FLAG,
    getTimeStamp2Str,
    partN,
    ui,
    WND,
    WndBase,
    type AuctionLog,
    type MyAcutionLog,
} from '#game';
import { AUCTION_TITLES, showAuctionGoods, MsgML2 } from '#late';
import type { MaincityAuctionRecordSkin, MaincityAuctionRecordTblSkin, MaincityAuctionRecordTblSkin1 } from '#types';
import { TEXT } from '#texts';

const TAB = { market: 1, own: 2 };
const COLOR = { outbid: 16716825, ahead: 1217066 };

/** The sales of one sub-menu, and the player's own bids. */
export class WndAuctionLog extends WndBase<MaincityAuctionRecordSkin> {
    static get Ins(): WndAuctionLog {
        return Ins(WndAuctionLog);
    }
    static wnd = { id: WND.auctionLog, skin: 'Maincity_auction_recordSkin', need_black: true };

    private curType = 0;
    private curId = 0;
    private curTab = TAB.own;

    /** @param tab 1 the market's sales, 2 the player's bids */
    OpenFor(type: number, subMenu: number, tab: number): void {
        this.curType = type;
        this.curId = subMenu;
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.auctionLog);
    }

    get CurType(): number {
        return this.curType;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.auctionRulesTitle, TEXT.auctionRules));
        this.AddRbtEvt('button1', () => {
            this.curTab = ui.GetSelectionVal(this.curSkin?.button1);
            this.OnUpdateUI();
        });
        ui.InitList(this.curSkin?.g1, [], LogTbl);
        ui.InitList(this.curSkin?.g2, [], LogMeTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_AUCTION_LOG, EVT_AUCTION_OWN_LOG]) this.listen(Observer, event, this.OnUpdateUI);
        this.bindDot(this.curSkin?.button2.flag, FLAG.auction, () => AuctionFlag.Ins.GetLogFlag(this.curType));
        this.listen(Observer, EVT_AUCTION_ITEM_GONE, this.askSales);
        this.askSales();
        MsgML2.AskMyAuctionLog().send();
    }

    private askSales(): void {
        MsgML2.AskAuctionLog(this.curType, this.curId).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const isOwn = this.curTab === TAB.own;
        const [sales, bids] = [AuctionMgr.Ins.GetAuctionLog(this.curType, this.curId), AuctionMgr.Ins.MyLog];
        if (isOwn) AuctionFlag.Ins.SetLogFlag(this.curType, false);
        ui.SetSelectionVal(skin.button1, this.curTab);
        skin.frame.title = ui.text(isOwn ? TEXT.ownBids : AUCTION_TITLES[this.curType]);
        ui.ShowCtrl(skin.g1, !isOwn);
        ui.ShowCtrl(skin.g2, isOwn);
        ui.SetListData(skin.g1, [...(sales ?? [])]);
        ui.SetListData(skin.g2, [...bids]);
        ui.ShowCtrl(skin.empty, (isOwn ? bids : sales)?.length === 0);
    }
}

class LogTbl extends BaseItemRenderer<MaincityAuctionRecordTblSkin, AuctionLog> {
    static skin = 'Maincity_auction_record_tblSkin';

    override OnDataChg(): void {
        const { time, state1, state2, lost, get_num } = this.parts;
        const { giftId, endTime, isLate, price } = this.data;
        const type = WndAuctionLog.Ins.CurType;
        showAuctionGoods(this.parts, auctionGoods(giftId, type === AUCTION.personal));
        ui.SetText(time, getTimeStamp2Str(endTime * 1000));
        ui.ShowCtrl(state1, !isLate);
        ui.ShowCtrl(state2, isLate);
        ui.SetStr(lost, type === AUCTION.guild ? TEXT.guildSalePrice : TEXT.salePrice);
        ui.SetText(get_num, price);
    }
}

class LogMeTbl extends BaseItemRenderer<MaincityAuctionRecordTblSkin1, MyAcutionLog> {
    static skin = 'Maincity_auction_record_tblSkin1';

    override OnCreateTbl(): void {
        this.AddEvt('bid', () => {
            UIMgr.Ins.CloseWindow(WND.auctionLog);
            ui.openFor(WND.auction, this.data.auctionType);
        });
    }

    override OnDataChg(): void {
        const { goods, state, price } = this.data;
        const isOutbid = state === BID_STATE.outbid;
        showAuctionGoods(this.parts, goods);
        ui.SetAllTextAttr(
            this.parts.state,
            ui.text(isOutbid ? TEXT.bidIsOutbid : TEXT.bidIsHighest),
            isOutbid ? COLOR.outbid : COLOR.ahead,
        );
        for (const each of Object.values(BID_STATE)) ui.ShowCtrl(partN(this.parts, 'state', each), each === state);
        ui.SetText(this.parts.get_num, price);
    }
}
