import { Ins, Observer, type Message } from '#core';
import {
    askToPay,
    ATTR,
    AuctionMgr,
    BaseItemRenderer,
    CheckClickDT,
    EVT_AUCTION_PROCEEDS,
    getTimeStamp2Str,
    MainCommon,
    ownAttr,
    s_item_type,
    ui,
    WND,
    WndBase,
    type MoneyItem,
} from '#game';
import { MsgVX } from '#late';
import type { MaincityAuctionSkinMoney, MaincityAuctionSkinMoneyTbl } from '#types';
import { TEXT } from '#texts';

const TAP_GAP_MS = 800;

/** Asks before proceeds are collected, and says how much of them lies above the cap. A sale may add to them before the answer. */
function askToCollect(amount: () => number, collect: () => void): void {
    askToPay(() => {
        const sum = amount(),
            cap = AuctionMgr.Ins.proceedsCap,
            room = Math.max(0, cap - ownAttr(ATTR.auctionPremiumMoney));
        return sum <= room ? ui.text(TEXT.askClaimProceeds, cap, sum) : ui.text(TEXT.askClaimProceedsPartlyBound, cap, room, sum - room);
    }, collect);
}

/** What was collected before counts against the cap: each request waits for the one before. */
function collect(request: Message): void {
    request.once = 'auction proceeds';
    request.send();
}

/** The proceeds of the player's sales. */
export class WndAuctionGet extends WndBase<MaincityAuctionSkinMoney> {
    static get Ins(): WndAuctionGet {
        return Ins(WndAuctionGet);
    }
    static wnd = { id: WND.auctionProceeds, skin: 'Maincity_auctionSkin_money', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.proceedsRulesTitle, TEXT.proceedsRules));
        this.AddEvt('btn_get', this.onCollectAll);
        ui.InitList(this.curSkin?.jie_suan, [], settleTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AUCTION_PROCEEDS, this.OnUpdateUI);
        MsgVX.AskAuctionMoneyList().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const entries = AuctionMgr.Ins.GetMoneyList();
        ui.SetListData(this.curSkin?.jie_suan, entries);
        ui.ShowCtrl(this.curSkin?.empty, !entries.length);
        ui.toggleAbleShow(this.curSkin?.btn_get, AuctionMgr.Ins.GetSumMoney() > 0, TEXT.noProceedsToClaim);
    }

    private onCollectAll(): void {
        askToCollect(
            () => AuctionMgr.Ins.GetSumMoney(),
            () => collect(MsgVX.AskAllAuctionMoney()),
        );
    }
}

class settleTbl extends BaseItemRenderer<MaincityAuctionSkinMoneyTbl, MoneyItem> {
    static skin = 'Maincity_auctionSkin_money_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
        this.AddEvt('btn_get', () => {
            const { idAward, moneyNum } = this.data;
            askToCollect(
                () => moneyNum,
                () => CheckClickDT(this.parts.btn_get, TAP_GAP_MS) && collect(MsgVX.AskAuctionMoney(idAward)),
            );
        });
    }

    override OnDataChg(): void {
        const { item, item_name, time, money, btn_get } = this.parts;
        const { itemType, dealTime, moneyNum, isGot } = this.data;
        MainCommon.SetItemById(item, itemType);
        ui.SetStr(item_name, TEXT.itemSold, s_item_type.Ins.QueryName(itemType));
        ui.SetStr(time, TEXT.itemSoldAt, getTimeStamp2Str(dealTime * 1000));
        ui.SetStr(money, TEXT.proceedsAmount, moneyNum);
        ui.SetBtnText(btn_get, ui.text(isGot ? TEXT.awardClaimed : TEXT.claimStepAward));
        ui.SetEnable(btn_get, !isGot);
    }
}
