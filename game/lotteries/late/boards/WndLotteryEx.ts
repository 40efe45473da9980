import { Tween, type TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    AMDynInfoMgr,
    askToPay,
    BsnsSerInfoMgr,
    CheckClickDT,
    DRAW_RULES,
    EVENT_RANK,
    EVT_ACTIVITY_INFO,
    EVT_DRAW_LOG,
    EVT_SERVER_DAY,
    EVT_WHEEL_DOUBLE,
    EVT_WHEEL_FREE_DRAWS,
    EVT_WHEEL_RESULT,
    EVT_WHEEL_TOTAL,
    Flag,
    FLAG,
    GetTreasureFlag,
    GetTreasureGift,
    ITEM,
    LOTTERY_TREASURE_FIFITY_SHOW,
    MainCommon,
    MsgCard2,
    partN,
    s_card,
    s_item_type,
    SEA_GOD_TREASURE_FIFITY,
    SEA_GOD_TREASURE_ONE,
    SEA_GOD_TREASURE_TEN,
    TREASURE_DAILY_TIDS,
    TREASURE_TEN_GIFT,
    TreasureGifMap,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    WND,
    WndBase,
    SHOP,
} from '#game';
import { DrawLogTbl, MsgML2, VQRouletteRecordMgr } from '#late';
import type { TreasureWheelSkin } from '#types';
import { TEXT } from '#texts';

const AWARDS = 2270,
    RANKING = ACTIVITY.treasureWheelRanking;
/** As the request names it, and its log. */
export const TREASURE_WHEEL = 200,
    TREASURE_LOG = 9000;
const PLACES = 12,
    DEGREES = 360 / PLACES;
const TURN_MS = 7000,
    TURNS = 6;
const LOG_MS = 3000,
    TAP_MS = 500;
export const TREASURE_DRAW_PRICES = { 1: SEA_GOD_TREASURE_ONE, 10: SEA_GOD_TREASURE_TEN, 50: SEA_GOD_TREASURE_FIFITY } as const;
type Draws = keyof typeof TREASURE_DRAW_PRICES;
const quartInOut = (t: number) => (t < 0.5 ? 8 * t ** 4 : 1 - 8 * (1 - t) ** 4);

/** A wheel of twelve prizes, turned for tickets or premium money. */
export class WndLotteryEx extends WndBase<TreasureWheelSkin> {
    static get Ins(): WndLotteryEx {
        return Ins(WndLotteryEx);
    }
    static wnd = { id: WND.treasureWheel, skin: 'TreasureWheelSkin', need_black: true };

    private isTurning = false;
    private place = 1;
    /** What the last request asked for. */
    private draws: Draws = 1;

    /** Draws that count for its ranking. */
    getLoTimes(): number {
        return BsnsSerInfoMgr.Ins.GetInfo(RANKING)?.vecItem[0]?.curPrg1 ?? 0;
    }

    queryLotteryActInfo(): void {
        if (!BsnsSerInfoMgr.Ins.NeedRefreshContent(AWARDS)) return;
        MsgCard2.CreateActContentQuery(AWARDS).send();
        MsgCard2.CreateActPrgQuery(AWARDS).send();
    }

    /** The place, from 0, of the prize that an item stands for; -1 for none. */
    getStoPos(itemType: number): number {
        const prize = TreasureGifMap(itemType) || itemType;
        return Array.from({ length: PLACES }, (_, i) => GetTreasureGift(i)).indexOf(prize);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        for (const [part, draws] of [
            ['l_one', 1],
            ['l_ten', 10],
            ['l_fifty', 50],
        ] as const)
            this.AddEvt(part, () => CheckClickDT(skin![part], TAP_MS) && this.onSend(draws));
        for (let place = 1; place <= PLACES; place++)
            this.AddEvtObj(partN(skin, 'item', place), (e: TouchEvent) => this.onItemClick(place, e));
        this.AddEvtObj(skin?.item0, MainCommon.ShowItemTip);
        this.AddEvt('rule', () => ui.openFor(WND.drawRules, DRAW_RULES.wheel));
        this.AddEvt('shop', () => ui.openFor(WND.shop, SHOP.treasureWheel));
        this.AddEvt('lzxy_rank', () => ui.openFor(WND.eventRank, EVENT_RANK.treasureWheel));
        ui.InitList(skin?.record, [], DrawLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        const { curSkin: skin } = this;
        this.isTurning = false;
        this.place = 1;
        if (skin) skin.rot.rotation = 0;
        for (const event of [EVT_WHEEL_TOTAL, EVT_WHEEL_FREE_DRAWS, EVT_WHEEL_DOUBLE, EVT_ACTIVITY_INFO])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ITEM.treasureWheelPoints, ITEM.treasureWheelTicket]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.queryLotteryActInfo);
        this.listen(Observer, EVT_WHEEL_RESULT, this.onRot);
        this.listen(Observer, EVT_DRAW_LOG, this.showLog);
        this.bindDot(skin?.l_onefree_flag0, FLAG.lotTreasureAct, () => Flag.Get(FLAG.lotTreasureAct, 1));
        this.queryLotteryActInfo();
        this.askForLog();
        this.every(LOG_MS, this.askForLog);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.curSkin) Tween.removeAll(this.curSkin.rot);
    }

    override OnClosed(): void {
        super.OnClosed();
        // A wheel that still turned has its prize already.
        if (this.isTurning) this.takeGains(gains => AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains));
        this.isTurning = false;
    }

    private askForLog(): void {
        MsgML2.QueryLuckWheelListReq(TREASURE_LOG).send();
    }

    private showLog(): void {
        if (this.isTurning) return;
        ui.SetLogData(this.curSkin?.record, VQRouletteRecordMgr.Ins.GetRRInfoArr(TREASURE_LOG));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            { FreeTime: free, Total: total, Double: isDouble } = VQLotteryInfoMgr.Ins,
            amount = (item: number) => MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(item));
        if (!skin) return;
        for (let place = 1; place <= PLACES; place++) {
            MainCommon.SetItemByIdEff(partN(skin, 'item', place), GetTreasureGift(place - 1));
            ui.ShowCtrl(partN(skin, 'flag', place), GetTreasureFlag(place - 1));
        }
        this.light();
        MainCommon.SetItemById(skin.item0, TREASURE_TEN_GIFT);
        ui.SetText(skin.gift0, s_item_type.Ins.QueryName(TREASURE_TEN_GIFT));
        ui.SetStr(skin.left_times, TEXT.freeVaultTurns, free);
        ui.SetText(skin.order, amount(ITEM.treasureWheelTicket));
        ui.SetText(skin.emoney, amount(ITEM.treasureWheelPoints));
        ui.SetImgEx(skin.points, ITEM.treasureWheelPoints);
        for (const part of ['ticket', 'l_one_cost_item', 'l_ten_cost_item0', 'l_fifity_cost_item'] as const)
            ui.SetImgEx(skin[part], ITEM.treasureWheelTicket);
        ui.showInLayout(skin.l_one_cost_item, !free);
        ui.SetText(skin.l_one_cost0, free ? ui.text(TEXT.priceFree) : 1);
        ui.SetText(skin.l_ten_cost0, 10);
        ui.SetText(skin.l_fifty_cost0, 50);
        ui.showInLayout(skin.fifty, total >= LOTTERY_TREASURE_FIFITY_SHOW);
        ui.ShowCtrl(skin.day, isDouble);
        ui.ShowCtrl(skin.lzxy_rank, BsnsSerInfoMgr.Ins.IsValid(RANKING));
        this.showButtons();
    }

    private showButtons(): void {
        for (const part of ['l_one', 'l_ten', 'l_fifty'] as const)
            ui.toggleAbleShow(this.curSkin?.[part], !this.isTurning, TEXT.drawStillRunning);
    }

    /** Free draws come first, then tickets; money is asked for. */
    onSend(draws: Draws): void {
        const ask = () => {
                if (MsgML2.AskMixWheel(draws, TREASURE_WHEEL).send()) this.draws = draws;
            },
            isFree = draws === 1 && VQLotteryInfoMgr.Ins.FreeTime > 0,
            price = TREASURE_DRAW_PRICES[draws];
        if (isFree || MainCommon.CheckItemNumEx(ITEM.treasureWheelTicket, draws)) ask();
        else if (MainCommon.requireItems(ITEM.premiumMoney, price))
            askToPay(() => (!this.isTurning ? ui.text(TEXT.askPayVaultTurns, price, draws, draws) : ''), ask);
    }

    /** A single draw turns the wheel, several show their prizes at once; -1 is a refusal. */
    private onRot({ data: itemType }: { data: number }): void {
        if (itemType === -1) return;
        const place = this.getStoPos(itemType) + 1;
        if (this.draws === 1 && place) return this.PlayLotteryRel(this.place, place);
        this.takeGains(gains => ui.openFor(WND.drawResult, gains));
    }

    private takeGains(show: (gains: NonNullable<VQLotteryInfoMgr['LotteryObj']>) => unknown): void {
        const { LotteryObj: gains } = VQLotteryInfoMgr.Ins;
        VQLotteryInfoMgr.Ins.LotteryObj = null;
        if (gains) show(gains);
    }

    /** Turns from a place to another, from 1; the same place takes a full turn more. */
    PlayLotteryRel(start: number, end: number): void {
        const pointer = this.curSkin?.rot;
        if (!pointer) return;
        const steps = start < end ? end - start : PLACES - start + end,
            from = ((pointer.rotation % 360) + 360) % 360;
        pointer.rotation = from;
        this.isTurning = true;
        this.showButtons();
        Tween.get(pointer, {
            override: true,
            onChange: () => {
                this.place = (Math.round(pointer.rotation / DEGREES) % PLACES) + 1;
                this.light();
            },
        })
            .to({ rotation: from + 360 * TURNS + DEGREES * steps }, TURN_MS, quartInOut)
            .call(() => {
                this.place = end;
                this.isTurning = false;
                this.showButtons();
                this.light();
                this.showLog();
                this.takeGains(gains => AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains));
            });
    }

    private light(): void {
        for (let place = 1; place <= PLACES; place++) ui.ShowCtrl(partN(this.curSkin, 'choosed', place), place === this.place);
    }

    private onItemClick(place: number, e: TouchEvent): void {
        const item = GetTreasureGift(place - 1),
            card = TREASURE_DAILY_TIDS.includes(item) && s_card.Ins.QueryByActItem(item);
        if (card) ui.openFor(WND.petPreview, card.id);
        else MainCommon.ShowItemTip(e);
    }

    static atLogin(): void {
        WndLotteryEx.Ins.queryLotteryActInfo();
    }
}
