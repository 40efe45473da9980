import { getTimer } from '#engine';
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    ASK_BOX,
    CARD_ATTR,
    CHOICE,
    ConfirmCmd,
    DEPTH,
    EVT_CARD_REBIRTH_FAILED,
    EVT_CARD_REBORN,
    EVT_PET_BECAME_VARIANT,
    EVT_PET_REBIRTH_FAILED,
    GetReBirthName,
    ITEM,
    MainCommon,
    MsgML,
    MsgVX2,
    partN,
    PET_UP_EXP,
    PRICE_LIST,
    ReconnetMgr,
    REBIRTH_ONE_KEY_OPEN_VIP,
    REBIRTH_ONE_KEY_TIME,
    s_card,
    s_card_rebirth,
    s_card_soul_cost,
    s_item_type,
    s_rank_cost,
    s_sacrifice_price,
    SessionMgr,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    WndBase,
    WndConfirm,
    WndSweepConfirm,
    YES_NO,
    type CardInfo,
    type s_card_rebirth_item,
} from '#game';
import { showPetFigure } from '#late';
import type { PetRebirthSkin } from '#types';
import { TEXT } from '#texts';

/** From this quality on a rebirth has a name of its own. */
const GOD_QUALITY = 6;
const CLOCK_MS = 30;

/** Gives back what a pet's growth has cost, with a chance of making it a variant; by hand, or again and again. */
export class WndPetReBirth extends WndBase<PetRebirthSkin> {
    static get Ins(): WndPetReBirth {
        return Ins(WndPetReBirth);
    }
    static wnd = { id: WND.petRebirth, skin: 'PetRebirthSkin', zVal: DEPTH.petWindow, need_black: true };

    private card: CardInfo | null = null;
    private isRunning = false;
    /** The last rebirth waits for its answer. */
    private isAwaited = false;
    private startTime = 0;
    private asksBeforeRun = true;

    openFor(_petType: number, card: CardInfo): void {
        this.card = card;
        UIMgr.Ins.OpenWindow(WND.petRebirth);
    }

    setOnShowConfirmOneKey(asks: boolean): void {
        this.asksBeforeRun = asks;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddClickCTEvt('go', this.attempt);
        this.AddClickCTEvt('go1', this.onOneKey);
        this.AddEvt('keep_lev', this.showReCost);
        for (const cell of [skin.item1, skin.item2, skin.item3]) this.AddEvtObj(cell, e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_REBORN, this.onReborn);
        this.listen(Observer, EVT_PET_BECAME_VARIANT, this.onVariant);
        for (const event of [EVT_CARD_REBIRTH_FAILED, EVT_PET_REBIRTH_FAILED]) this.listen(Observer, event, this.onFailed);
        for (const item of [ITEM.rebirthItem, ITEM.eightDayBossItem]) this.listen(VQAttrObserver, item, this.showCost);
        this.untilHidden(() => this.resetState());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, card } = this;
        if (!skin || !card) return;
        const quality = s_card.Ins.QueryQua(card.TypeID),
            isVariant = !!card.GetShow();
        skin.frame.title = ui.text(this.isGod ? TEXT.petGodRebirthTitle : TEXT.petRebirthTitle);
        ui.SetBtnText(skin.go, ui.text(GetReBirthName(quality)));
        skin.keep_lev.label = ui.text(this.isGod ? TEXT.godRebirthKeepsLevel : TEXT.rebirthKeepsLevel);
        showPetFigure(skin.body, card, 0);
        showPetFigure(skin.body2, card, 1);
        for (const name of [skin.ad, skin.ad2]) ui.SetTextByQua(name, s_card.Ins.GetDefName(card), quality);
        ui.ShowCtrl(skin.img, isVariant);
        for (const part of [skin.keep_lev, skin.go1_G, skin.gl]) ui.showInLayout(part, !isVariant);
        if (isVariant) ui.SetSelected(skin.keep_lev, false);
        const hasVip = MainCommon.CheckVipLev(REBIRTH_ONE_KEY_OPEN_VIP);
        ui.ShowCtrl(skin.open, !hasVip);
        ui.toggleAbleShow(skin.go1, hasVip, () => this.onOneKey());
        ui.SetStr(skin.gl, TEXT.variationChance, (this.price?.rate ?? 0) / 100);
        this.showCost();
        this.showReCost();
        this.onTime();
    }

    private get price(): s_card_rebirth_item | undefined {
        return s_card_rebirth.Ins.QueryBycardType(this.card?.TypeID ?? 0);
    }

    private get isGod(): boolean {
        return s_card.Ins.QueryQua(this.card?.TypeID ?? 0) >= GOD_QUALITY;
    }

    private showCost(): void {
        const { price } = this;
        if (price) MainCommon.showCost(this.curSkin?.cost_item0, this.curSkin?.neednum0, price.costType, price.costNum);
    }

    /** A pet that keeps its level gives nothing back. */
    private showReCost(): void {
        const skin = this.curSkin!,
            card = this.card!,
            { mainType, TypeID } = card,
            type = s_card.Ins.Query(TypeID)!,
            exp = card.GetAttr(CARD_ATTR.rankSteps) + (s_rank_cost.Ins.getReBirthCost(mainType, card.rank) ?? 0);
        const returned = [
            [ITEM.petRankItem, Math.floor(exp / PET_UP_EXP)],
            [type.piece, s_card_soul_cost.Ins.getRebirthCost(mainType, card.soulLevel, type.subType)],
            [type.skill_cost, s_sacrifice_price.Ins.GetRebirthCost(PRICE_LIST.petComprehension, card.GetAttr(CARD_ATTR.comprehension))],
        ];
        returned.forEach(([item, count], i) => {
            MainCommon.SetItemById(partN(skin, 'item', i + 1), item);
            ui.SetText(partN(skin, 'num', i + 1), `x${ui.IsSelected(skin.keep_lev) ? 0 : count}`);
        });
        ui.toggleAbleShow(skin.go, !card.GetShow() || returned.some(([, count]) => count), TEXT.rebirthGivesNothing);
    }

    private attempt(): void {
        const { card, price } = this;
        if (this.isRunning && this.isAwaited) return;
        if (!card?.ID || !price) return this.resetState();
        const { costType, costNum } = price;
        if (!MainCommon.CheckItemNumWithTip(costType, costNum, !this.isRunning)) {
            const item = s_item_type.Ins.Query(costType);
            if (!this.isRunning || !item || !MainCommon.requireItems(item.emoney_type, item.emoney_price * costNum))
                return this.resetState();
            MsgML.createByGoodItem(costType, costNum).send();
        }
        const keeps = ui.IsSelected(this.curSkin?.keep_lev),
            send = () => this.request(card, keeps);
        if (this.isRunning) send();
        // What can't be undone always asks.
        else if (!keeps) WndConfirm.Ins.openFor(ui.text(TEXT.askRebirth), YES_NO, null, send);
        else
            WndSweepConfirm.Ins.askOrAct(
                ui.text(this.isGod ? TEXT.askGodRebirthKeepingLevel : TEXT.askRebirthKeepingLevel),
                CHOICE.rebirthPetKeepLevel,
                send,
            );
    }

    /** In a run, the next rebirth comes a full pause after the answer. */
    private request(card: CardInfo, keepsLevel: boolean): void {
        const request = MsgVX2.CardRebirthReq(card.ID, +keepsLevel);
        if (!request.send()) return;
        this.isAwaited = true;
        ReconnetMgr.Ins.whenNextMayGo(() => {
            this.isAwaited = false;
            this.startTime = getTimer();
            VQTimerMgr.Ins.Reset(this.attempt, this);
        }, request);
    }

    private onOneKey(): void {
        if (!this.card || !MainCommon.requireVip(REBIRTH_ONE_KEY_OPEN_VIP)) return;
        if (this.isRunning) return this.resetState();
        const keeps = ui.IsSelected(this.curSkin?.keep_lev);
        if (keeps && !this.asksBeforeRun) return this.start();
        const warning = keeps ? '' : ui.text(TEXT.rebirthResetsWarning),
            question = new ConfirmCmd(
                warning + ui.text(this.isGod ? TEXT.askGodRebirthUntilVariation : TEXT.askRebirthUntilVariation),
                YES_NO,
            );
        question.SetOKCB(this, this.start);
        WndConfirm.Ins.OpenWindow(question, keeps ? ASK_BOX.petRebirth : 0, false, 0, this.card.TypeID);
    }

    private start(): void {
        if (!UIMgr.Ins.IsWndOpn(WND.petRebirth) || !TapMeaning.Ins.accept('run')) return;
        this.isRunning = true;
        this.startTime = getTimer();
        VQTimerMgr.Ins.Register(this.attempt, this, REBIRTH_ONE_KEY_TIME);
        VQTimerMgr.Ins.Register(this.onTime, this, CLOCK_MS);
        this.onTime();
    }

    private resetState(): void {
        this.isRunning = false;
        VQTimerMgr.Ins.UnRegister(this.attempt, this);
        VQTimerMgr.Ins.UnRegister(this.onTime, this);
        this.onTime();
    }

    private onTime(): void {
        const skin = this.curSkin,
            left = Math.max(0, Math.floor(REBIRTH_ONE_KEY_TIME - (getTimer() - this.startTime)));
        if (!skin) return;
        ui.ShowCtrl(skin.pro, this.isRunning);
        ui.ShowCtrl(skin.keep_g, !this.isRunning);
        ui.SetEnable(skin.go, !this.isRunning);
        ui.SetBtnText(skin.go1, ui.text(this.isRunning ? TEXT.stopRepeating : TEXT.oneKeyRebirth));
        ui.fillBar(skin.pro, left, REBIRTH_ONE_KEY_TIME);
        ui.SetPrgText(skin.pro, ui.text(TEXT.nextRebirthIn, Math.ceil(left / 1000)));
    }

    private onReborn(): void {
        UIFlyWndMgr.Ins.openSuccessTipWindow2(this.isGod ? TEXT.godRebirthDone : TEXT.rebirthDone);
        this.OnUpdateUI();
    }

    private onVariant(): void {
        this.resetState();
        this.OnUpdateUI();
        ui.openFor(WND.petVariantNotice, this.card!);
    }

    private onFailed(): void {
        SessionMgr.Ins.setSession(CHOICE.rebirthPetKeepLevel, true);
        this.resetState();
    }
}
