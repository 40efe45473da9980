import { GetTime, Ins, Observer, UIEffect } from '#core';
import {
    AMDynInfoMgr,
    askToPay,
    ATTR,
    EVT_LOTTERY_BOX_RESULT,
    EVT_SERVER_DAY,
    FLAG,
    gainEntries,
    ITEM,
    LOTTERY_BOX_COST,
    LOTTERY_BOX_FREE_COUNT,
    LOTTERY_BOX_RESET_COST,
    LOTTERYBOX_SPIN_ROUNDS,
    LOTTERYBOX_SPIN_TIME,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    partN,
    s_gift,
    s_vip_2,
    ui,
    UIFlyWndMgr,
    VIP_RIGHT,
    VQAttrObserver,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    WND,
    WndBase,
    WndConfirm,
    BitTest,
    WndSwapSettle,
    YES_NO,
    type Gains,
    SHOP,
} from '#game';
import { LotteryBoxFlag, MsgML, s_lottery_box, SlotLight } from '#late';
import type { LotteryBoxSkin } from '#types';
import { TEXT } from '#texts';

export const BOXES = 10;
const DRAW_TAP_MS = 2000,
    TAP_MS = 1000;

/** Ten boxes with a prize each: three are free, and a light finds the one that opens. */
export class WndLotteryBox extends WndBase<LotteryBoxSkin> {
    static get Ins(): WndLotteryBox {
        return Ins(WndLotteryBox);
    }
    static wnd = { id: WND.lotteryBox, skin: 'LotteryBoxSkin', need_black: true };

    /** The last box won. */
    private index = 0;
    private gains: Gains = {};
    /** When a single box was opened last, in ms. */
    private openedAt = -Infinity;
    private readonly light = new SlotLight(slot => this.showLight(slot));

    SetItemInfo(gains: Gains): void {
        this.gains = { ...gains };
        if (!this.IsSkinShow()) this.showWon();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The three buttons rest after a box was opened, not after a question.
        const mayTap = (ms: number) => !this.light.isPlaying && GetTime() - this.openedAt >= ms;
        this.AddEvt('seek_one', () => mayTap(DRAW_TAP_MS) && this.OnGetOne());
        this.AddEvt('seek_onekey', () => mayTap(TAP_MS) && this.OnGetAll());
        this.AddEvt('reset', () => mayTap(TAP_MS) && this.OnReset());
        this.AddEvt('welfare_seekgod', () => ui.openFor(WND.lotteryBoxWelfare));
        this.AddEvt('shop_seekgod', () => ui.openFor(WND.shop, SHOP.treasureBox));
        for (let box = 1; box <= BOXES; box++) this.AddEvtObj(partN(this.curSkin, 'item', box), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_LOTTERY_BOX_RESULT, this.LotteryBoxRet);
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.listen(VQAttrObserver, ITEM.lotteryBoxPoints, this.showPoints);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.InitBtn);
        this.bindDot(this.curSkin?.welfare_flag, FLAG.lotteryBox, () => LotteryBoxFlag.Ins.Get(1));
        this.bindDot(this.curSkin?.shop_flag, FLAG.lotteryBox, () => LotteryBoxFlag.Ins.Get(2));
        this.gains = {};
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.light.finish();
        if (!this.draws) this.index = 0;
        this.showBoxes();
        this.showPoints();
        this.InitBtn();
        UIEffect.DelSeqAni(this.curSkin?.ani);
        this.showLight(this.index);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.light.stop();
    }

    override OnClosed(): void {
        super.OnClosed();
        // What the light was still looking for is shown all the same.
        this.showWon();
    }

    // What it shows

    private get draws(): number {
        return VQLotteryInfoMgr.Ins.GetLotteryInfo().u8Times;
    }

    /** What it takes to open so many more. */
    private costOf(count: number): number {
        return Math.max(0, this.draws + count - Math.max(this.draws, LOTTERY_BOX_FREE_COUNT)) * LOTTERY_BOX_COST;
    }

    private showBoxes(): void {
        const won = VQLotteryInfoMgr.Ins.GetLotteryInfo().i64GiftFlag;
        for (let box = 1; box <= BOXES; box++) {
            const prize = s_gift.Ins.QueryImmFirst(s_lottery_box.Ins.Query(box)?.show_package_id ?? 0);
            if (prize) MainCommon.SetItemById(partN(this.curSkin, 'item', box), prize.itemtype, prize.item_data);
            ui.ShowCtrl(partN(this.curSkin, 'hide', box), BitTest(won, box));
        }
    }

    private showPoints(): void {
        ui.SetImgEx(this.curSkin?.item, ITEM.lotteryBoxPoints);
        ui.SetText(this.curSkin?.shop_money, VQComAttrMgr.Ins.QueryAmount(ITEM.lotteryBoxPoints));
    }

    private showLight(lit: number): void {
        for (let box = 1; box <= BOXES; box++) ui.ShowCtrl(partN(this.curSkin, 'flicker', box), box === lit);
    }

    private InitBtn(): void {
        const { curSkin: skin, draws } = this,
            free = LOTTERY_BOX_FREE_COUNT - draws,
            whyNoReset = this.resetRefusal();
        if (!skin) return;
        ui.showInLayout(skin.reset_g, free <= 0);
        ui.toggleAbleShow(skin.reset, !whyNoReset, whyNoReset);
        ui.ShowCtrl(skin.seek_flag, free > 0);
        ui.showInLayout(skin.cost_img, free <= 0);
        ui.SetText(skin.seekone_cost, free > 0 ? ui.text(TEXT.freeChestDraws, free) : ui.text(TEXT.costs, LOTTERY_BOX_COST));
        ui.SetStr(skin.reset_cost, TEXT.costs, LOTTERY_BOX_RESET_COST);
        ui.SetTextFlow(skin.extra, free > 0 ? '' : this.resetsText());
        ui.showInLayout(skin.seek_one_g, draws < BOXES);
        ui.showInLayout(skin.seek_onekey_g, draws < BOXES);
        ui.SetStr(skin.seek_onekey_cost, TEXT.costs, this.costOf(BOXES - draws));
    }

    private get resetsLeft(): number {
        return s_vip_2.Ins.Query(VIP_RIGHT.lotteryBoxResets, ownAttr(ATTR.vipLevel)) - VQLotteryInfoMgr.Ins.GetLotteryInfo().u8ResetTimes;
    }

    /** The next VIP level with more resets, and how many more. */
    private get nextVip(): [vip: number, more: number] | null {
        const vip = ownAttr(ATTR.vipLevel),
            next = s_vip_2.Ins.QueryNextVip(VIP_RIGHT.lotteryBoxResets, vip) ?? Infinity;
        if (next > s_vip_2.Ins.GetMaxVip(VIP_RIGHT.lotteryBoxResets)) return null;
        return [next, s_vip_2.Ins.Query(VIP_RIGHT.lotteryBoxResets, next) - s_vip_2.Ins.Query(VIP_RIGHT.lotteryBoxResets, vip)];
    }

    private resetsText(): string {
        const { resetsLeft, nextVip } = this;
        if (resetsLeft > 0) return ui.text(TEXT.chestResetsLeftToday, PAPER_COLOR.green, resetsLeft, LOTTERY_BOX_FREE_COUNT);
        return nextVip ? ui.text(TEXT.moreChestResetsAtVipColoured, PAPER_COLOR.green, ...nextVip) : ui.text(TEXT.noPurchasesLeftToday);
    }

    // What the player does

    private pay(price: number, send: () => void): void {
        if (MainCommon.CheckItemNum(ITEM.premiumMoney, price)) send();
        else MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, price);
    }

    private OnGetOne(): void {
        const open = () => {
            if (MsgML.CreateLotteryBoxReq().send()) this.openedAt = GetTime();
        };
        if (this.draws < BOXES) this.pay(this.costOf(1), open);
    }

    private OnGetAll(): void {
        const left = () => BOXES - this.draws,
            price = () => this.costOf(left()),
            canOpen = () => left() > 0 && !this.light.isPlaying,
            ask = () =>
                askToPay(
                    () => (canOpen() ? ui.text(TEXT.askOpenAllChests, price(), left()) : ''),
                    () => this.pay(price(), () => MsgML.CreateLotteryBoxGetAllReq().send()),
                );
        if (left()) this.pay(price(), ask);
    }

    /** Why the boxes can't be shut again; empty if they can. */
    private resetRefusal(): string {
        const { draws, nextVip } = this,
            free = LOTTERY_BOX_FREE_COUNT - draws;
        if (free > 0) return ui.text(TEXT.useFreeDrawsBeforeReset, free);
        if (this.resetsLeft > 0) return '';
        return nextVip ? ui.text(TEXT.moreChestResetsAtVip, ...nextVip) : ui.text(TEXT.noPurchasesLeftToday);
    }

    private OnReset(): void {
        const reset = () => {
            const why = this.resetRefusal();
            if (why) UIFlyWndMgr.Ins.openErrorTipWindow(why);
            else this.pay(LOTTERY_BOX_RESET_COST, () => MsgML.CreateLotteryBoxResetReq().send());
        };
        if (!this.resetRefusal() && this.draws < BOXES && MainCommon.CheckItemNum(ITEM.premiumMoney, LOTTERY_BOX_RESET_COST))
            WndConfirm.Ins.openFor(ui.text(TEXT.askResetUnopenedChests), YES_NO, null, reset);
        else reset();
    }

    // What it won

    /** @param box none when all were opened at once: then there is nothing for the light to find */
    private LotteryBoxRet({ data: box }: { data?: number }): void {
        this.InitBtn();
        if (!box) return this.showWon();
        this.index = box;
        const { light } = this;
        light.start({ slots: BOXES, target: box, laps: LOTTERYBOX_SPIN_ROUNDS, wait: LOTTERYBOX_SPIN_TIME }, () => this.showWon());
    }

    private showWon(): void {
        const { gains } = this;
        this.gains = {};
        this.showBoxes();
        this.showLight(this.index);
        if (!gainEntries(gains).length) return;
        if (gainEntries(gains).length > 1) WndSwapSettle.Ins.SetIsPlayEffect(true);
        ui.openFor(WND.drawResult, gains);
        AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains);
    }
}
