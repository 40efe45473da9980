import { getTimer, Tween, type CheckBox, type DisplayObject, type Group, type Image, type Label, type ProgressBar } from '#engine';
import { EFFECT_POS, Observer, UIEffect } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    CardRankMgr,
    CardValues,
    CardTypeRankUpNeedSvrDay,
    CHOICE,
    DEFALT_SPEED_RATE,
    EVT_CARD_ATTR,
    EVT_CARD_RANK_STOPPED,
    GMUpFlag,
    ITEM,
    MainCommon,
    MsgML,
    OneKeyLevBase,
    RANK_STATE,
    rankCeiling,
    REBORN_POWER_RANK_MONEY,
    s_card,
    s_item_type,
    s_rank_cost,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    WndComponentBase,
    WndGetMaterial,
    WndSweepConfirm,
    type CardInfo,
    type s_rank_cost_item,
} from '#game';
import { TEXT } from '#texts';

/** What the base fills, where the skin has it. The pips `high_rank1` ... each have an effect holder `high_rank_ani1` ... */
export interface RankUpParts
    extends
        Record<'item1_req' | 'item_reborn_req1' | 'item_reborn_req2', Image>,
        Record<'item1_num' | 'item2_num' | 'item_reborn_num_req1' | 'item_reborn_num_req2', Label>,
        Record<'auto_buy_g' | 'word' | 'rank_flag' | 'rank_flag1' | 'rank_flag2' | 'rank_flag3', DisplayObject>,
        Record<'blink' | 'lev_up' | 'ad_g', Group> {
    auto_buy: CheckBox;
    pro: ProgressBar;
}

const STEP_MS = 200;

const growsByExp = ({ mainType }: CardInfo) => mainType === CARD_KIND.mercenary || mainType === CARD_KIND.godMercenary;

/**
 * Base of the pages that raise the rank of one card (`idCard`): the cost of a step, the progress within the rank, and the run that
 * fills a rank with one tap. A page listens to `EVT_CARD_RANK_STEP` with `onPreRankRet`, and clears `isLeving` in `onRankRet`.
 */
export class WndOneKeyRankBase<S> extends WndComponentBase<S> {
    idCard = 0;
    isAutoBuy = false;
    /** The experience that the last step asked for; 0 for what the table gives. */
    willChgExp = 0;
    /** Set by a page while its run goes on: what is lacking then ends the run without a word. */
    isOneKey = false;
    /** The rank that the run fills. */
    private runRank: number | undefined;
    protected readonly oneKey = new OneKeyLevBase(
        STEP_MS,
        () => this.onBtnRankUp(),
        () => this.onOneKeyRank(),
        () => this.onTimerUpd(),
    );

    protected readonly cardValues = new CardValues(
        () => this.idCard,
        () => this.IsSkinShow() && this.redrawCard(),
    );

    /** A request waits for its answer. */
    set isLeving(waits: boolean) {
        this.oneKey.isLeving = waits;
    }

    get isTimerRunning(): boolean {
        return !!this.oneKey.levTimer?.running;
    }

    get lstLevTime(): number {
        return this.oneKey.lstLevTime;
    }

    set lstLevTime(time: number) {
        this.oneKey.lstLevTime = time;
    }

    get maxLevCount(): number {
        return this.oneKey.maxLevCount;
    }

    set maxLevCount(count: number) {
        this.oneKey.maxLevCount = count;
    }

    private get rankParts(): Partial<RankUpParts> | null {
        return this.curSkin as Partial<RankUpParts> | null;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.rankParts?.auto_buy, this.onAutoBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_RANK_STOPPED, this.doFails);
        this.listen(VQAttrObserver, ITEM.money, this.updCost);
        this.listen(Observer, EVT_CARD_ATTR, this.cardValues.onChange);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.cardValues.shown();
    }

    protected redrawCard(): void {
        this.OnUpdateUI();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.clearCache();
    }

    clearCache(): void {
        this.oneKey.clearCache();
        this.isAutoBuy = false;
        this.idCard = 0;
    }

    getCardInfo(): CardInfo | null {
        return VQCardInfoMgr.Ins.GetCardInfoById(this.idCard);
    }

    getCostItem(): s_rank_cost_item | null {
        const card = this.getCardInfo();
        return (card && s_rank_cost.Ins.Query(card.mainType, card.rank || 1)) ?? null;
    }

    getCostItemType(): number | null {
        return this.getCostItem()?.item_type_req ?? null;
    }

    getTxtColor(isEnough: boolean, _mainType: number): number {
        return isEnough ? 0x089a01 : 0xc70000;
    }

    getTypeDesc(mainType: number): string {
        return s_card.Ins.GetTypeShortTxt(mainType);
    }

    getOneKeyTip(mainType: number): string {
        const item = this.getCostItemType() ?? 0;
        return ui.text(
            mainType === CARD_KIND.mercenary ? TEXT.askOneKeyPetLevelUp : TEXT.askOneKeyRankUp,
            s_item_type.Ins.QueryName(item),
            s_item_type.Ins.PriceText(item),
        );
    }

    getHighRankRes(isLit: boolean, _mainType: number): string {
        return isLit ? MainCommon.STAR_ON : MainCommon.STAR_OFF;
    }

    // What the page shows

    onCostUpd(): void {
        this.updCost();
        this.updAutoBuy();
    }

    updCost(): void {
        const parts = this.rankParts,
            card = this.getCardInfo(),
            row = this.getCostItem();
        if (!parts || !card || !row) return;
        const { mainType, rank } = card,
            costs = s_rank_cost.Ins,
            isReborn = costs.IsReborn(mainType, rank),
            usesPowder = costs.IsUseRebornPower(mainType, rank);
        const [item, count, money] = usesPowder
            ? [costs.GetRebornPowder(mainType), 1, REBORN_POWER_RANK_MONEY]
            : [row.item_type_req, row.item_num_req, row.money_req];
        const [icon, countLabel, moneyLabel] = isReborn
            ? [parts.item_reborn_req1, parts.item_reborn_num_req1, parts.item_reborn_num_req2]
            : [parts.item1_req, parts.item1_num, parts.item2_num];
        const colorOf = (type: number, needed: number) => this.getTxtColor(VQComAttrMgr.Ins.QueryAmount(type) >= needed, mainType);
        MainCommon.showCost(icon, countLabel, item, count);
        ui.SetTxtColor(countLabel, colorOf(item, count));
        ui.SetAllTextAttr(moneyLabel, MainCommon.CostFormate(money), colorOf(ITEM.money, money));
        MainCommon.SetItemImage(parts.item_reborn_req2, ITEM.money);
        ui.ShowCtrl(parts.word, usesPowder);
        this.updAutoBuy();
    }

    updRank(): void {
        this.updCost();
        const parts = this.rankParts,
            card = this.getCardInfo(),
            row = this.getCostItem();
        if (!parts || !card || !row) return;
        const { mainType } = card,
            pips = CardRankMgr.Ins.getHighRankCount(mainType),
            perPip = Math.floor(row.rank_exp / pips),
            gained = card.GetAttr(CARD_ATTR.rankSteps) * (mainType === CARD_KIND.godMercenary ? 1 : row.exp);
        ui.ShowCtrl(parts.pro, perPip > 0);
        if (perPip) ui.fillBarWithCount(parts.pro, growsByExp(card) && card.rank === rankCeiling(card) ? perPip : gained % perPip, perPip);
        for (let n = 1; n <= pips; n++) {
            const isLit = perPip > 0 && n * perPip <= gained;
            ui.SetImg(ui.getCtrl(parts, `high_rank${n}`), this.getHighRankRes(isLit, mainType));
            if (perPip && !isLit) UIEffect.DelSeqAni(ui.getCtrl(parts, `high_rank_ani${n}`));
        }
    }

    updBtn(): void {
        this.onRankFlag();
    }

    /** Neither the materials of reborn ranks nor the powder can be bought. */
    updAutoBuy(): void {
        const parts = this.rankParts,
            card = this.getCardInfo();
        if (!parts || !card) return;
        const costs = s_rank_cost.Ins,
            canBuy = !costs.IsReborn(card.mainType, card.rank) && !costs.IsUseRebornPower(card.mainType, card.rank);
        ui.ShowCtrl(parts.auto_buy_g, canBuy);
        ui.ShowCtrl(parts.auto_buy, canBuy);
        ui.SetSelected(parts.auto_buy, this.isAutoBuy);
    }

    onRankFlag(): void {
        const parts = this.rankParts;
        if (!parts) return;
        const isLit = !this.isTimerRunning && CardRankMgr.Ins.canLev(this.idCard),
            card = this.getCardInfo();
        for (const dot of [parts.rank_flag, parts.rank_flag1, parts.rank_flag2, parts.rank_flag3]) ui.ShowCtrl(dot, isLit);
        UIEffect.DelSeqAni(parts.lev_up);
        if (card?.mainType === CARD_KIND.godMercenary && GMUpFlag.Ins.CanUp(card)) UIEffect.AddEffectFront(parts.lev_up, 'ui_up');
    }

    // The run

    onAutoBuy(): void {
        this.doFails();
        this.isAutoBuy = !this.isAutoBuy;
    }

    onOneKey(): void {
        if (this.isTimerRunning) this.doFails();
        else this.showPrompt();
    }

    showPrompt(): void {
        const confirm = WndSweepConfirm.Ins;
        if (!this.isAutoBuy || !confirm.needCheck(CHOICE.autoBuyRankItems)) this.doOneKey();
        else confirm.openFor(this.getOneKeyTip(this.getCardInfo()?.mainType ?? 0), CHOICE.autoBuyRankItems, this.doOneKey, this);
    }

    doOneKey(): void {
        this.checkSpeed();
        const card = this.getCardInfo();
        this.maxLevCount = s_card.Ins.GetNextRankNum(card);
        this.runRank = card?.rank;
        this.startTimer();
        this.updBtn();
    }

    startTimer(): void {
        this.oneKey.startTimer();
    }

    resetTimer(): void {
        this.oneKey.resetTimer();
    }

    onTimerUpd(): void {
        this.onOneKeyRank();
    }

    onOneKeyRank(): void {
        // The last step is waited for, too: until then a tap would come too early for what follows.
        if (this.oneKey.isInInterval() || this.oneKey.isLeving) return;
        const card = this.getCardInfo();
        // Steps may count twice, so that the rank is full before its time.
        if (this.oneKey.isMax() || card?.rank !== this.runRank || !s_card.Ins.GetNextRankNum(card, false)) this.doFails();
        else this.onBtnRankUp();
    }

    /** Ends a run. */
    doFails(): void {
        this.oneKey.doFails();
        this.updBtn();
    }

    /** Sets the steps of one request. Returns 1 when it may make several. */
    checkSpeed(): number {
        const card = this.getCardInfo(),
            isFast = this.isOneKey && !this.isAutoBuy && !(card && growsByExp(card));
        VQCardInfoMgr.Ins.setRankTimesChgVal(Math.max(1, Math.min(isFast ? DEFALT_SPEED_RATE : 1, s_card.Ins.GetNextRankNum(card, false))));
        return +isFast;
    }

    /** The server is old enough for the next rank. */
    checkSrvDay(showTip: boolean): boolean {
        const card = this.getCardInfo(),
            day = (card && CardTypeRankUpNeedSvrDay[card.mainType]?.[card.rank + 1]) ?? 0;
        return MainCommon.CheckOpen(1, day, showTip, ui.text(TEXT.rankUpNeedsServerDay, day));
    }

    // One step

    onBtnRankUp(): void {
        this.onRankUp(false);
    }

    /** Makes a step, or says why there is none. */
    onRankUp(checkOnly = false): boolean {
        const state = CardRankMgr.Ins.getRankState(this.idCard),
            isBought = state === RANK_STATE.noItems && this.canBuyStep();
        if (state === RANK_STATE.ready || isBought) {
            if (!checkOnly) this.doLev();
            return !isBought;
        }
        // Read before the run ends, at which a page may clear `isOneKey`.
        const showTips = !this.isOneKey || checkOnly;
        this.doFails();
        this.explain(state, showTips);
        return false;
    }

    doLev(): void {
        const card = this.getCardInfo(),
            row = this.getCostItem();
        if (!card || !row) return this.doFails();
        if (row.rank_exp / row.exp <= card.GetAttr(CARD_ATTR.rankSteps)) MsgML.CreateMerCardRankUpReq(card.ID).send();
        else MsgML.CreateMerCardRankUpReq(card.ID, 0, +this.isAutoBuy, 0, this.checkSpeed()).send();
        this.lstLevTime = getTimer();
        this.isLeving = true;
        this.maxLevCount--;
    }

    onPreRankRet({ data }: { data: { cardId: number; critical: boolean } }): void {
        if (data.cardId !== this.idCard) return;
        const from = this.rankParts?.pro?.value ?? 0;
        this.cardValues.shown();
        this.onRankRet(data.critical);
        this.rankRetEffect(from);
    }

    /** A step of the page's card was answered. */
    onRankRet(_critical: boolean): void {}

    /** Another card's bar doesn't go on with the movement. */
    rmvRankEff(): void {
        Tween.removeAll(this.rankParts?.pro);
        UIEffect.DelSeqAni(this.rankParts?.blink);
    }

    /** The bar fills from the value at which it stood before the step. */
    private rankRetEffect(from: number): void {
        const { pro, blink } = this.rankParts ?? {};
        if (!pro || !blink || !this.getCostItem()?.rank_exp) return;
        ui.SetPrgVal(pro, from);
        MainCommon.OnRankingPrgEffect(pro, blink, this.getCardInfo(), this.curSkin, this.willChgExp);
    }

    rankLabelEffect(): void {
        UIEffect.AddEffectFront(this.rankParts?.ad_g, 'sj_end2', EFFECT_POS.center, 1);
    }

    private get missingItems(): number {
        const row = this.getCostItem()!;
        return row.item_num_req - VQComAttrMgr.Ins.QueryAmount(row.item_type_req);
    }

    /** Whether the items that the step lacks are bought. Buying is switched off when it can't go on. */
    private canBuyStep(): boolean {
        const card = this.getCardInfo()!,
            item = this.getCostItemType()!;
        if (item === ITEM.composedRankItem) return false;
        this.isAutoBuy &&= !s_rank_cost.Ins.IsReborn(card.mainType, card.rank) && s_item_type.Ins.CanBuy(item, this.missingItems, false);
        this.updAutoBuy();
        return this.isAutoBuy;
    }

    private explain(state: number, showShortages: boolean): void {
        const row = this.getCostItem();
        if (state === RANK_STATE.top) ui.refuse(TEXT.raiseLimitReached);
        if (state === RANK_STATE.lowLevel) ui.refuse(TEXT.raiseNeedsTeamLevel, row?.lev_req ?? 0);
        if (state === RANK_STATE.lowSoul) ui.refuse(TEXT.raiseNeedsStars, row?.soul_lev_req ?? 0);
        if (!showShortages) return;
        if (state === RANK_STATE.noMoney) MainCommon.ItemUnEnoughTips(ITEM.money);
        if (state === RANK_STATE.earlyDay) this.checkSrvDay(true);
        if (state !== RANK_STATE.noItems || !row) return;
        const item = row.item_type_req,
            missing = Math.max(1, this.missingItems);
        if (item === ITEM.composedRankItem) MainCommon.ItemUnEnoughTips(item);
        else ui.openFor(WND.quickBuy, item, missing, WndGetMaterial.Ins.IsCanBuyBy102(item, missing));
    }
}
