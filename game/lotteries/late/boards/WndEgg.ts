import { Ease, Tween } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    CheckClickDT,
    DRAW_ACTIVITY,
    EGG_COST,
    EGG_GIFT_SHOW,
    EGG_TIME_MAX,
    EVENT_RANK,
    EVT_EGG_OPENED,
    EVT_EGG_STATE,
    EVT_EGGS_OPENED,
    ITEM,
    MainCommon,
    partN,
    RANK_TYPE,
    s_gift,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQLotteryInfoMgr,
    WND,
    SHOP,
} from '#game';
import { DRAW_LOG, DrawBoardBase, EggFlag, MsgML2 } from '#late';
import type { GoldenEggsSkin } from '#types';
import { TEXT } from '#texts';

type Egg = GoldenEggsSkin['big_egg'];

export const SMALL_EGGS = (EGG_TIME_MAX - 1) / 2;
const BIG_EGG = EGG_TIME_MAX;
const TAP_MS = 1050;
const SWING_MS = 160,
    CRACK_MS = 160,
    OPEN_MS = 500;

/** Two sets of six eggs, then a big one: each is broken with a hammer or for money. */
export class WndEgg extends DrawBoardBase<GoldenEggsSkin> {
    static get Ins(): WndEgg {
        return Ins(WndEgg);
    }
    static wnd = { id: WND.goldenEggs, skin: 'GoldenEggsSkin', need_black: true };

    protected readonly activity = DRAW_ACTIVITY.eggs;
    protected readonly logType = DRAW_LOG.eggs;
    protected readonly rankType = RANK_TYPE.goldenEggs;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rank', () => ui.openFor(WND.eventRank, EVENT_RANK.eggs));
        this.AddEvt('shop', () => ui.openFor(WND.shop, SHOP.goldenEggs));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.goldenEggRulesTitle), ui.text(TEXT.goldenEggRules)));
        this.AddEvt('open_all', this.openAll);
        this.AddEvt('big_egg', () => this.openOne(BIG_EGG, this.curSkin?.big_egg));
        for (let slot = 1; slot <= SMALL_EGGS; slot++) {
            const part = this.slotPart(slot);
            this.AddEvtObj(part, () => this.openOne(slot + this.firstEgg, part));
        }
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EGG_OPENED, this.onOpened);
        this.listen(Observer, EVT_EGGS_OPENED, this.onManyOpened);
        this.listen(Observer, EVT_EGG_STATE, this.onState);
        this.listen(VQAttrObserver, ITEM.eggHammer, this.showCosts);
        VQLotteryInfoMgr.Ins.LotteryObj = null;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        EggFlag.Ins.setClick();
        MainCommon.ShowGift(s_gift.Ins.QueryImm(EGG_GIFT_SHOW), 8, 'preview', this.curSkin);
        this.showCosts();
        this.showEggs();
    }

    override OnClosed(): void {
        super.OnClosed();
        // The hammer was still on its way.
        this.showWon();
    }

    private slotPart(slot: number): Egg | undefined {
        return partN(this.curSkin, 'egg', slot);
    }

    private get progress(): number {
        return VQLotteryInfoMgr.Ins.EggPrg;
    }

    /** What must be added to a place to get its egg's number. */
    private get firstEgg(): number {
        return this.progress >= SMALL_EGGS ? SMALL_EGGS : 0;
    }

    /** Eggs that still lie there. */
    private get left(): number {
        const { progress } = this;
        return progress >= BIG_EGG - 1 ? 1 : SMALL_EGGS - (progress % SMALL_EGGS);
    }

    private showEggs(): void {
        const { curSkin: skin, progress, firstEgg } = this,
            isBig = progress >= BIG_EGG - 1,
            draws = VQLotteryInfoMgr.Ins;
        if (!skin) return;
        ui.SetPrgInfo(skin.pro_luck, 10 * progress, 10 * (BIG_EGG - 1));
        ui.ShowCtrl(skin.big_state, isBig);
        ui.ShowCtrl(skin.nomal_state, !isBig);
        for (let slot = 1; slot <= SMALL_EGGS; slot++)
            ui.SetImg(this.slotPart(slot)?.state, draws.IsOpen(slot + firstEgg) ? 'egg_open_png' : 'egg_whole_png');
        ui.SetImg(skin.big_egg.state, 'egg_gold_whole_png');
        this.showWon();
    }

    private showWon(): void {
        const draws = VQLotteryInfoMgr.Ins;
        if (draws.LotteryArr) ui.openForArr(WND.drawResult, draws.LotteryArr);
        else if (draws.LotteryObj) ui.openFor(WND.drawResult, draws.LotteryObj);
        if (draws.LotteryArr) draws.LotteryArr = null;
        else draws.LotteryObj = null;
    }

    /** The state also comes without a strike, as at midnight. What was struck shows when the hammer has come down. */
    private onState(): void {
        this.showCosts();
        if (!VQLotteryInfoMgr.Ins.LotteryObj) this.showEggs();
    }

    private showCosts(): void {
        const { curSkin: skin, left } = this,
            hammers = VQComAttrMgr.Ins.QueryAmount(ITEM.eggHammer);
        ui.SetStr(skin?.left_Hammer, TEXT.eggHammersLeft, hammers);
        ui.ShowCtrl(skin?.cost_page1, !hammers);
        ui.ShowCtrl(skin?.cost_page2, hammers > 0);
        ui.SetImgEx(skin?.cost_item, hammers ? ITEM.eggHammer : ITEM.premiumMoney);
        ui.SetText(skin?.cost_num, `x${hammers ? Math.min(hammers, left) : left * EGG_COST}`);
    }

    // Breaking them

    /** Eggs are opened one after the other: a prize that waits for the hammer would never be seen. */
    private mayOpen(control: object | null | undefined): boolean {
        const { LotteryArr, LotteryObj } = VQLotteryInfoMgr.Ins;
        return (
            this.isOpen && !!control && CheckClickDT(control, TAP_MS) && !UIMgr.Ins.IsWndOpn(WND.drawResult) && !LotteryArr && !LotteryObj
        );
    }

    private openOne(egg: number, control: object | null | undefined): void {
        if (!this.mayOpen(control)) return;
        if (VQLotteryInfoMgr.Ins.IsOpen(egg)) return void ui.refuse(TEXT.eggAlreadySmashed);
        this.pay(1, (_, payment) => MsgML2.AskOpenEgg(egg, payment).send());
    }

    private openAll(): void {
        if (this.mayOpen(this.curSkin?.open_all)) this.pay(this.left, (count, payment) => MsgML2.AskOpenEggs(count, payment).send());
    }

    /** With as many hammers as there are, else all for money. */
    private pay(count: number, send: (count: number, payment: number) => void): void {
        const hammers = VQComAttrMgr.Ins.QueryAmount(ITEM.eggHammer);
        if (hammers) send(Math.min(count, hammers), MsgML2.EGG_PAYMENT.hammers);
        else if (MainCommon.CheckItemNum(ITEM.premiumMoney, count * EGG_COST)) send(count, MsgML2.EGG_PAYMENT.money);
        else MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, count * EGG_COST);
    }

    private onOpened({ data: egg }: { data: number }): void {
        this.strike([egg === BIG_EGG ? this.curSkin?.big_egg : this.slotPart(((egg - 1) % SMALL_EGGS) + 1)]);
    }

    private onManyOpened({ data: places }: { data: number }): void {
        const isStruck = (place: number) => places & (1 << place);
        if (isStruck(SMALL_EGGS + 1)) return this.strike([this.curSkin?.big_egg]);
        this.strike(Array.from({ length: SMALL_EGGS }, (_, i) => (isStruck(i + 1) ? this.slotPart(i + 1) : undefined)));
    }

    /** The hammer comes down, the egg cracks and bursts open; then what it held is shown. */
    private strike(eggs: readonly (Egg | undefined)[]): void {
        const struck = eggs.filter(egg => !!egg);
        struck.forEach((egg, i) => {
            const look = egg === this.curSkin?.big_egg ? 'egg_gold' : 'egg';
            ui.ShowCtrl(egg.hammer, true);
            Tween.get(egg.hammer, { override: true })
                .set({ rotation: 30 })
                .to({ rotation: -35 }, SWING_MS, Ease.quadIn)
                .call(() => ui.SetImg(egg.state, `${look}_cracked_png`))
                .wait(CRACK_MS)
                .call(() => {
                    ui.ShowCtrl(egg.hammer, false);
                    ui.SetImg(egg.state, `${look}_open_png`);
                    UIEffect.AddEffectFront(egg.Hammer, 'zajindan', EFFECT_POS.center, 1);
                })
                .wait(OPEN_MS)
                .call(() => {
                    if (!i && this.IsSkinShow()) this.showEggs();
                });
        });
    }
}
