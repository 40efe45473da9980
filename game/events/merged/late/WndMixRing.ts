import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    AMDynInfoMgr,
    askToPay,
    ATTR,
    BsnsSerInfoMgr,
    CheckClickDT,
    EVT_DRAW_LOG,
    EVT_WHEEL_RESULT,
    GetItemRank,
    GetMixRingGift,
    GetMixRot,
    ITEM,
    MainCommon,
    MIX_ROULETTE_FIFTY_COST,
    MIX_ROULETTE_FIFTY_VIP_LEV,
    MIX_ROULETTE_ONE_COST,
    MIX_ROULETTE_TEN_COST,
    ownAttr,
    s_equip,
    s_gift,
    ui,
    VQAttrObserver,
    WND,
    type Gains,
    type s_gift_item,
} from '#game';
import { DrawLogTbl, MsgML2, VQRouletteRecordMgr, WheelPointer, WndMixBase } from '#late';
import type { MergeWheelSkin } from '#types';
import { TEXT } from '#texts';

/** The wheel after the first merge and after the second. */
const WHEELS = [ACTIVITY.mergeWheel, 194];
/** The request numbers the wheels from here on. */
const FIRST_WHEEL = 100;
const LOG = ACTIVITY.mergeWheel,
    LOG_MS = 3000;
const SLOTS = 8;
const PRICES: Record<number, number> = { 1: MIX_ROULETTE_ONE_COST, 10: MIX_ROULETTE_TEN_COST, 50: MIX_ROULETTE_FIFTY_COST };
const TAP_MS = 350;

/** The wheel of the merged servers; its prizes change each day. */
export class WndMixRing extends WndMixBase<MergeWheelSkin> {
    static get Ins(): WndMixRing {
        return Ins(WndMixRing);
    }
    static wnd = { id: WND.mergeWheel, skin: 'MergeWheelSkin' };

    private readonly pointer = new WheelPointer(Array.from({ length: SLOTS }, (_, i) => GetMixRot(i)!));
    /** What the present turn has brought, until the pointer stops. */
    private gains: Gains | null = null;
    /** The last request was for a single draw. */
    private isSingle = false;

    /** Several prizes are listed by a window of their own. A single one may come when the page was left and opened again. */
    SetItemInfo(gains: Gains): void {
        if (this.IsSkinShow() && this.pointer.isTurning) this.gains = gains;
        else if (!this.IsSkinShow() || this.isSingle) AMDynInfoMgr.Ins.ShowLotteryFlyWnd(gains);
    }

    private get prizes(): s_gift_item[] {
        const kind = WHEELS.findIndex(type => BsnsSerInfoMgr.Ins.IsValid(type)) + 1;
        return s_gift.Ins.QueryImm(GetMixRingGift(kind, BsnsSerInfoMgr.Ins.MixDay - 1)).slice(0, SLOTS);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const [part, draws] of [
            ['l1', 1],
            ['l7', 1],
            ['l10', 10],
            ['l50', 50],
        ] as const)
            this.AddEvt(part, () => CheckClickDT(this, TAP_MS) && this.draw(draws));
        ui.InitList(this.curSkin?.record, [], DrawLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WHEEL_RESULT, this.onResult);
        this.listen(Observer, EVT_DRAW_LOG, this.updLog);
        for (const id of [ATTR.vipLevel, ITEM.premiumMoney]) this.listen(VQAttrObserver, id, this.updBtn);
        this.every(LOG_MS, this.askForLog);
        this.askForLog();
        this.pointer.reset(this.curSkin?.guide);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.pointer.stop();
    }

    override OnClosed(): void {
        super.OnClosed();
        // A wheel that still turned has its prize already.
        this.showGains();
    }

    private showGains(): void {
        if (this.gains) AMDynInfoMgr.Ins.ShowLotteryFlyWnd(this.gains);
        this.gains = null;
    }

    private askForLog(): void {
        MsgML2.QueryLuckWheelListReq(LOG).send();
    }

    protected override showList(): void {
        MainCommon.showGiftWithEffects(this.prizes, this.curSkin, 'item');
        this.updBtn();
        this.updLog();
    }

    private updLog(): void {
        if (this.pointer.isTurning) return;
        ui.SetLogData(this.curSkin?.record, VQRouletteRecordMgr.Ins.GetRRInfoArr(LOG));
    }

    private updBtn(): void {
        const skin = this.curSkin;
        ui.SetText(skin?.one_cost, PRICES[1]);
        ui.SetText(skin?.ten_cost, PRICES[10]);
        ui.SetText(skin?.fifty_cost, PRICES[50]);
        ui.showInLayout(skin?.g_50, ownAttr(ATTR.vipLevel) >= MIX_ROULETTE_FIFTY_VIP_LEV);
        for (const button of [skin?.l7, skin?.l10, skin?.l50]) ui.toggleAbleShow(button, !this.pointer.isTurning, TEXT.drawStillRunning);
    }

    private draw(draws: number): void {
        const price = PRICES[draws];
        if (this.pointer.isTurning) return;
        if (!MainCommon.CheckItemNum(ITEM.premiumMoney, price)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, price);
        if (draws < 50) return void this.ask(draws);
        askToPay(
            () => (BsnsSerInfoMgr.Ins.IsValid(this.activity) && !this.pointer.isTurning ? ui.text(TEXT.askDrawFiftyTimes, price) : ''),
            () => this.ask(draws),
        );
    }

    /** Only a single draw turns the wheel. */
    private ask(draws: number): void {
        const request = MsgML2.AskMixWheel(draws, FIRST_WHEEL + WHEELS.indexOf(this.activity));
        // Several draws are answered by their gains alone.
        if (draws > 1) request.answer = 0;
        if (!request.send()) return;
        this.gains = null;
        this.isSingle = draws === 1;
        if (!this.isSingle) return;
        this.pointer.start(this.curSkin?.guide, () => {
            this.showGains();
            this.updLog();
            this.updBtn();
        });
        this.updBtn();
    }

    /**
     * Equipment was won with the prize of its rank, from which it was drawn. What isn't among the prizes stands on the first place; -1
     * is a refusal.
     */
    private onResult({ data: itemType }: { data: number }): void {
        const prizes = this.prizes.map(it => it.itemtype),
            rank = s_equip.Ins.Query(itemType)?.rank_req,
            slot = prizes.indexOf(itemType);
        if (itemType < 0) this.pointer.land(-1);
        else this.pointer.land(Math.max(0, slot < 0 && rank ? prizes.findIndex(it => GetItemRank(it) === rank) : slot));
    }
}
