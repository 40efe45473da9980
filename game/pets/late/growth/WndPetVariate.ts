import { getTimer } from '#engine';
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    askToPay,
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    EVT_PET_VARIATION_STEP,
    EVT_PET_VARIATION_STOPPED,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    PER_VARIATE_MONEY,
    PER_VARIATE_STONE_NUM,
    PER_VARIATE_VAL,
    ReconnetMgr,
    s_card,
    s_card_variance,
    s_item_type,
    showAttrRows,
    ui,
    VARIATE_CFG,
    VQAttrObserver,
    VQComAttrMgr,
    VQTimerMgr,
    WND,
    type CardInfo,
} from '#game';
import { openPetRules, WndPetCardBase, MsgML } from '#late';
import type { PetVariationSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 33,
    /** Between an answer and the next request. */
    INTERVAL_MS = 200;

/** A pet's variation, step by step or in one run, up to its variant look. */
export class WndPetVariate extends WndPetCardBase<PetVariationSkin> {
    static get Ins(): WndPetVariate {
        return Ins(WndPetVariate);
    }
    static wnd = { id: WND.petVariation, skin: 'PetVariationSkin', zVal: DEPTH.petWindow, need_black: true };

    private isAutoBuy = false;
    /** The completed variation is shown. */
    private isPre = false;
    private isOneKey = false;
    /** Requests of this run, and the steps that it has left. */
    private okTimesPerOnekey = 0;
    private maxVariateNum = 0;
    /** A request waits for its answer. */
    private isVariated = false;
    private lastVariateTime = -INTERVAL_MS;
    /** The pet's steps that the player has seen. */
    private shownSteps = 0;

    openFor(card: CardInfo): void {
        this.cardInfo = card;
        this.shownSteps = this.steps;
        UIMgr.Ins.OpenWindow(WND.petVariation);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('enchant', this.OnBtnVariate);
        this.AddClickCTEvt('enchant_onekey', this.OnOneKeyFunc);
        this.AddEvt('auto_buy', () => {
            this.isAutoBuy = !this.isAutoBuy;
            this.ResetTimer();
        });
        this.AddClickCTEvt('preview_g', () => this.preview(!this.isPre));
        this.AddEvt('item', e => MainCommon.ShowItemTip(e));
        this.AddEvt('rule', () => openPetRules(TEXT.petVariationRulesTitle, TEXT.petVariationRules));
        this.AddEvt('button_addtion', () => ui.openFor(WND.collectionBonus, CARD_KIND.mercenary));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PET_VARIATION_STEP, this.onStep);
        this.listen(Observer, EVT_PET_VARIATION_STOPPED, this.ResetTimer);
        for (const item of [ITEM.money, ITEM.varianceStone]) this.listen(VQAttrObserver, item, this.updCost);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isAutoBuy = this.isPre = false;
        this.ResetTimer();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, cardInfo: card } = this;
        if (!skin || !card) return;
        const isDone = s_card.Ins.IsVariated(card),
            isPreview = this.isPre && !isDone,
            final = s_card_variance.Ins.Query(card.TypeID, this.maxSteps),
            gain = Math.floor((final?.GetPower() ?? 0) - s_card.Ins.GetVariatedPower(card));
        this.head.show(card, isPreview ? gain : null);
        ui.ShowCtrl(skin.variated_g, !isDone);
        ui.ShowCtrl(skin.over_page, isDone);
        ui.showInLayout(skin.preview_g, !isDone);
        ui.showInLayout(skin.btn_pre, !isDone && !isPreview);
        ui.showInLayout(skin.button_left, isPreview);
        ui.SetTextFlow(skin.enchant_success_pro, ui.text(TEXT.powerAfterVariation, PAPER_COLOR.green, Math.floor(final?.GetPower() ?? 0)));
        const row = isDone || isPreview ? final : undefined,
            attrs = row?.GetAttrObj() ?? s_card_variance.Ins.Query(card.TypeID, 1)?.GetAttrObj(this.steps, true) ?? {};
        showAttrRows(
            skin,
            { row: 'attr', name: 'att_name', value: 'att_enchant', next: 'att_full' },
            attrs,
            row ? null : final?.GetAttrObj(),
        );
        this.updCost();
        this.updBtn();
        this.showNewSteps();
    }

    OnVariatedCompleted(): void {
        this.OnUpdateUI();
    }

    private get steps(): number {
        return this.cardInfo?.GetAttr(CARD_ATTR.variations) ?? 0;
    }

    private get maxSteps(): number {
        return s_card_variance.Ins.GetMaxNum(this.cardInfo?.TypeID ?? 0);
    }

    private preview(isOn: boolean): void {
        this.isPre = isOn;
        this.OnUpdateUI();
    }

    private updCost(): void {
        const skin = this.curSkin!;
        MainCommon.SetItemById(skin.item, ITEM.varianceStone);
        MainCommon.SetItemName(skin.need_item, ITEM.varianceStone);
        MainCommon.SetItemNum(skin.neednum, ITEM.varianceStone, PER_VARIATE_STONE_NUM);
        MainCommon.showCost(skin.item1, skin.item1_num, ITEM.money, PER_VARIATE_MONEY);
        ui.fillBarWithCount(skin.pb, this.steps * PER_VARIATE_VAL, this.maxSteps * PER_VARIATE_VAL);
    }

    private updBtn(): void {
        ui.SetSelected(this.curSkin?.auto_buy, this.isAutoBuy);
        ui.SetBtnText(this.curSkin?.auto_buy, ui.text(TEXT.autoBuyAt, s_item_type.Ins.PriceText(ITEM.varianceStone)));
        ui.SetEnable(this.curSkin?.enchant, !this.isOneKey);
        ui.SetBtnText(this.curSkin?.enchant_onekey, ui.text(this.isOneKey ? TEXT.stopOneKey : TEXT.oneKeyVariation));
    }

    private OnBtnVariate(): void {
        this.ResetTimer();
        this.OnVariate();
    }

    private OnOneKeyFunc(): void {
        if (this.isOneKey) this.ResetTimer();
        else if (this.isAutoBuy && this.missingStones > 0) askToPay(() => this.question, this.startRun.bind(this));
        else this.startRun();
    }

    /** The stones that the player still lacks for the whole variation. */
    private get missingStones(): number {
        return (this.maxSteps - this.steps) * PER_VARIATE_STONE_NUM - VQComAttrMgr.Ins.QueryAmount(ITEM.varianceStone);
    }

    private get question(): string {
        const items = s_item_type.Ins,
            stone = ITEM.varianceStone;
        return ui.text(
            TEXT.askVariationWithPremium,
            items.QueryName(stone),
            items.PriceText(stone),
            items.PriceText(stone, this.missingStones),
        );
    }

    private startRun(): void {
        if (!UIMgr.Ins.IsWndOpn(WND.petVariation) || !TapMeaning.Ins.accept('run')) return;
        this.isOneKey = true;
        this.isVariated = false;
        this.okTimesPerOnekey = 0;
        this.maxVariateNum = this.maxSteps - this.steps;
        this.lastVariateTime = getTimer();
        VQTimerMgr.Ins.Register(this.OnVariate, this, TICK_MS);
        this.updBtn();
    }

    private ResetTimer(): void {
        VQTimerMgr.Ins.UnRegister(this.OnVariate, this);
        this.isOneKey = this.isVariated = false;
        this.updBtn();
    }

    private OnVariate(): void {
        if (this.isVariated || getTimer() - this.lastVariateTime < INTERVAL_MS) return;
        const card = this.cardInfo,
            isOver = this.steps >= this.maxSteps || (this.isOneKey && this.maxVariateNum <= 0);
        if (!card?.ID || isOver || !s_card_variance.Ins.Query(card.TypeID, 1)) return this.ResetTimer();
        if (!this.canPay(!this.isOneKey || !this.okTimesPerOnekey)) {
            if (this.isOneKey) this.isAutoBuy = false;
            return this.ResetTimer();
        }
        const wanted = this.isOneKey ? VARIATE_CFG.onekey_up_times : 1;
        this.okTimesPerOnekey++;
        this.maxVariateNum -= wanted;
        this.isVariated = true;
        MsgML.AddCardVarianceNumReq(card.ID, this.isAutoBuy, wanted).send();
        // A request that was lost with the connection brings no step.
        ReconnetMgr.Ins.whenAnswered(() => (this.isVariated = false));
    }

    private canPay(showTip: boolean): boolean {
        if (!MainCommon.CheckItemNumWithTip(ITEM.money, PER_VARIATE_MONEY, showTip)) return false;
        const missing = PER_VARIATE_STONE_NUM - VQComAttrMgr.Ins.QueryAmount(ITEM.varianceStone);
        if (missing <= 0 || (this.isAutoBuy && s_item_type.Ins.CanBuy(ITEM.varianceStone, missing))) return true;
        if (showTip) ui.openFor(WND.quickBuy, ITEM.varianceStone, missing);
        return false;
    }

    private onStep(): void {
        this.isVariated = false;
        this.lastVariateTime = getTimer();
        this.OnUpdateUI();
    }

    /** The steps may come after the answer, and fewer than were wanted if the stones ran out. */
    private showNewSteps(): void {
        const card = this.cardInfo!,
            made = this.steps - this.shownSteps;
        if (made <= 0) return;
        this.shownSteps = this.steps;
        if (!s_card.Ins.IsVariated(card)) return MainCommon.OnVariancePrgEffect(this.curSkin!.pb, this.curSkin!.blink, card, made);
        this.ResetTimer();
        ui.openFor(WND.petVariantNotice, card);
    }
}
