import { Ins, Observer } from '#core';
import {
    AMDynInfoMgr,
    askToPay,
    ATTR,
    CheckClickDT,
    DRAW_ACTIVITY,
    EVT_WHEEL_RESULT,
    GetOffsetRotation,
    GetRouletteGotArr,
    GetRouletteShowArr,
    ITEM,
    MainCommon,
    NumToChNum,
    ownAttr,
    partN,
    RANK_TYPE,
    RANKING_TAB,
    ROULETTE_FIFTY_COST,
    ROULETTE_FIFTY_VIP_LEV,
    ROULETTE_ONE_COST,
    ROULETTE_TEN_COST,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    WND,
    type Gains,
    SHOP,
} from '#game';
import { DRAW_LOG, DrawBoardBase, MsgML2, RouletteFlag, WheelPointer } from '#late';
import type { LuckyWheelSkin } from '#types';
import { TEXT } from '#texts';

export const ROULETTE_PRICES: Record<number, number> = { 1: ROULETTE_ONE_COST, 10: ROULETTE_TEN_COST, 50: ROULETTE_FIFTY_COST };
const TAP_MS = 350;

/** A wheel of fourteen places, turned once, ten or fifty times. */
export class WndRoulette extends DrawBoardBase<LuckyWheelSkin> {
    static get Ins(): WndRoulette {
        return Ins(WndRoulette);
    }
    static wnd = { id: WND.luckyWheel, skin: 'LuckyWheelSkin', need_black: true };

    protected readonly activity = DRAW_ACTIVITY.wheel;
    protected readonly logType = DRAW_LOG.wheel;
    protected readonly rankType = RANK_TYPE.luckyWheel;

    private readonly pointer = new WheelPointer(GetOffsetRotation);
    /** Shows what the present draw has brought, once the pointer stops. */
    private shows: (() => void)[] = [];

    /** Shows something that was won; while the pointer turns, that waits. */
    showWon(show: () => void): void {
        if (this.isDrawing) this.shows.push(show);
        else show();
    }

    SetItemInfo(gains: Gains): void {
        this.showWon(() => AMDynInfoMgr.Ins.ShowLotteryFlyWnd(gains));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        for (const [part, draws] of [
            ['l1', 1],
            ['l2', 1],
            ['l10', 10],
            ['l50', 50],
        ] as const)
            // Both buttons for one draw share their interval.
            this.AddEvt(part, () => CheckClickDT(skin![part === 'l2' ? 'l1' : part], TAP_MS) && this.draw(draws));
        this.AddEvt('rank', () => ui.openFor(WND.shop, SHOP.luckyWheel));
        this.AddEvt('jump_rank', () => ui.openFor(WND.luckyWheelRank, RANKING_TAB.ranking));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.luckyWheelRulesTitle), ui.text(TEXT.luckyWheelRules)));
        GetRouletteShowArr.forEach((item, i) => {
            const slot = partN(skin, 'item', i + 1);
            MainCommon.SetItemById(slot, item);
            // Its tip tells about the prize itself, and how many the player holds.
            if (slot) MainCommon.keepItem(slot, GetRouletteGotArr[i]!);
            this.AddEvtObj(slot, e => MainCommon.ShowItemTip(e));
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WHEEL_RESULT, this.onResult);
        this.listen(VQAttrObserver, ITEM.luckyWheelTicket, this.showCosts);
        this.listen(VQAttrObserver, ITEM.luckyWheelPoints, this.showCosts);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.showCosts);
        this.shows = [];
        this.pointer.reset(this.curSkin?.guide);
        RouletteFlag.Ins.setClick();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showCosts();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.pointer.stop();
    }

    override OnClosed(): void {
        super.OnClosed();
        // A wheel that still turned has its prize already.
        this.showAllWon();
    }

    protected override get isDrawing(): boolean {
        return this.pointer.isTurning;
    }

    private showCosts(): void {
        const skin = this.curSkin,
            tickets = VQComAttrMgr.Ins.QueryAmount(ITEM.luckyWheelTicket);
        for (const button of [skin?.l2, skin?.l10, skin?.l50]) ui.toggleAbleShow(button, !this.isDrawing, TEXT.drawStillRunning);
        if (!skin || this.isDrawing) return;
        ui.SetStr(skin.tickets, TEXT.wheelTicketsLeft, tickets);
        ui.SetStr(skin.points, TEXT.wheelPoints, VQComAttrMgr.Ins.QueryAmount(ITEM.luckyWheelPoints));
        for (const [part, draws] of [
            ['one', 1],
            ['ten', 10],
            ['fifty', 50],
        ] as const) {
            const hasTickets = tickets >= draws;
            ui.SetImgEx(skin[`${part}_cost_img`], hasTickets ? ITEM.luckyWheelTicket : ITEM.premiumMoney);
            ui.SetStr(skin[`${part}_cost`], TEXT.wheelTicketCost, hasTickets ? draws : ROULETTE_PRICES[draws]);
        }
        ui.showInLayout(skin.g_50, ownAttr(ATTR.vipLevel) >= ROULETTE_FIFTY_VIP_LEV);
    }

    private get isOver(): boolean {
        return !VQLotteryInfoMgr.Ins.OpenRing || VQLotteryInfoMgr.Ins.LastTime <= 0;
    }

    private draw(draws: number): void {
        const price = ROULETTE_PRICES[draws];
        if (this.isOver) return void ui.refuse(TEXT.eventOverSettling);
        if (this.pointer.isTurning) return;
        if (VQComAttrMgr.Ins.QueryAmount(ITEM.luckyWheelTicket) >= draws) this.spin(draws);
        else if (!MainCommon.CheckItemNum(ITEM.premiumMoney, price)) MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, price);
        else if (draws === 50)
            askToPay(
                () => (!this.isOver && !this.pointer.isTurning ? ui.text(TEXT.askPayWheelTurns, price, NumToChNum(draws)) : ''),
                () => this.spin(draws),
            );
        else this.spin(draws);
    }

    private spin(draws: number): void {
        if (!MsgML2.CreateLuckyWheelReq(draws).send()) return;
        this.pointer.start(this.curSkin?.guide, () => {
            this.showAllWon();
            this.OnUpdateUI();
        });
        this.showCosts();
    }

    private showAllWon(): void {
        for (const show of this.shows.splice(0)) show();
    }

    private onResult({ data: itemType }: { data: number }): void {
        this.pointer.land(GetRouletteGotArr.indexOf(itemType));
    }
}
