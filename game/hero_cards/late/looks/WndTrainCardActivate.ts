import { Ins, Observer, UIMgr } from '#core';
import {
    activationLimit,
    addAttrs,
    askToPay,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    EVT_CARD_ATTR,
    EVT_CARD_STAR_UP,
    EVT_CARD_TRAINING,
    EVT_ITEMS,
    getSkinActiveMaxLev,
    MainCommon,
    maxSoulLevel,
    MsgQOLM,
    ownAttr,
    PET_ACTIVE_TOP_STAR,
    s_card,
    s_train_card_attr,
    showAttrRows,
    TrainCardDrugMgr,
    TRAINING,
    TRAINING_STATE,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import type { CardAbsorbSkin } from '#types';
import { TEXT } from '#texts';

/** The texts of each training; the pairs are for a limit that will rise, and for the last one. */
const TEXTS: Record<number, { button: number; caption: number; limit: number[]; refusal: number[] }> = {
    [TRAINING.pet]: {
        button: TEXT.oneKeyFeedPet,
        caption: TEXT.cardsEatenByPet,
        limit: [TEXT.eatingLimitRisesWithStars, TEXT.petEatingLimitHighest],
        refusal: [TEXT.eatingLimitStarUpFirst, TEXT.petEatingUsedUp],
    },
    [TRAINING.look]: {
        button: TEXT.oneKeyFeedLook,
        caption: TEXT.cardsEatenByLook,
        limit: [TEXT.eatingLimitRisesWithTeam, TEXT.lookEatingLimitHighest],
        refusal: [TEXT.eatingLimitRaiseTeamFirst, TEXT.lookEatingUsedUp],
    },
};

function hasLastLimit(card: CardInfo): boolean {
    if (card.mainType === CARD_KIND.mercenary) return card.soulLevel >= Math.min(maxSoulLevel(card), PET_ACTIVE_TOP_STAR);
    return MainCommon.CheckTeamLev(getSkinActiveMaxLev(card.mainType));
}

/** A pet or a look takes spare copies of its activation item. */
export class WndTrainCardActivate extends WndBase<CardAbsorbSkin> {
    static get Ins(): WndTrainCardActivate {
        return Ins(WndTrainCardActivate);
    }
    static wnd = { id: WND.cardActivationTraining, skin: 'CardAbsorbSkin', zVal: DEPTH.cardActivation, need_black: true };

    private idCard = 0;
    private costType: number = TRAINING.pet;

    private get itemType(): number {
        return TrainCardDrugMgr.Ins.getCostItemType(this.costType, this.idCard);
    }

    /** How many one tap takes: the spare ones, or all if the next stars need each of them. */
    private get count(): number {
        const { itemType, costType, idCard } = this,
            held = VQComAttrMgr.Ins.QueryAmount(itemType),
            spare = Math.max(0, held - TrainCardDrugMgr.Ins.activationsKept(costType, idCard));
        return Math.min(spare || held, TrainCardDrugMgr.Ins.activationsLeft(costType, idCard));
    }

    /** @param training `TRAINING.pet` or `TRAINING.look` */
    openFor(uid: number, training: number): void {
        this.idCard = uid;
        this.costType = training;
        UIMgr.Ins.OpenWindow(WND.cardActivationTraining);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_use', this.onUse);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.eatCardsRulesTitle, TEXT.eatCardsRules));
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_TRAINING, ({ data }) => data === this.idCard && this.OnUpdateUI());
        for (const event of [EVT_ITEMS, EVT_CARD_STAR_UP]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.attrType === CARD_ATTR.power && this.OnUpdateUI());
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, idCard, costType, itemType } = this,
            card = VQCardInfoMgr.Ins.GetCardInfoById(idCard),
            taken = TrainCardDrugMgr.Ins.getTrainCardInfoEx(costType, idCard)?.curNum ?? 0;
        if (!skin || !card || !itemType) return;
        const row = s_train_card_attr.Ins.query(itemType),
            totals = s_train_card_attr.Ins.getTotalActivateAttrObj(idCard),
            limit = activationLimit(card, ownAttr(ATTR.level)),
            held = VQComAttrMgr.Ins.QueryAmount(itemType),
            kept = TrainCardDrugMgr.Ins.activationsKept(costType, idCard),
            texts = TEXTS[costType],
            note = kept ? ui.text(TEXT.keepCardsForGrowth, kept) : '';
        MainCommon.SetItemById(skin.cost_item, itemType);
        MainCommon.SetItemNameFull(skin.cost_name, itemType);
        ui.SetText(skin.cost_desc, row?.item_desc ?? '');
        showAttrRows(
            skin,
            { name: 'total_attr_desc', value: 'total_val', gain: 'single_val' },
            totals,
            row && addAttrs(row.getAttrObj(this.count), totals),
        );
        ui.SetText(skin.battlePower, MainCommon.MoneyFormate(Math.floor(s_card.Ins.GetTwPower(card))));
        ui.SetTextByFlag(skin.use_count_desc, held, held > 0);
        ui.SetStr(skin.tip1, texts.caption);
        ui.SetTextByFlag(skin.use_count_desc0, ui.text(TEXT.progressOfNeeded, taken, limit), taken < limit);
        ui.SetText(skin.tip_desc, taken < limit ? note : ui.text(texts.limit[+hasLastLimit(card)]));
        ui.toggleAbleShow(skin.bt_use, !!row);
        ui.SetBtnText(skin.bt_use, ui.text(texts.button));
        ui.ShowCtrl(skin.bt_flag, TrainCardDrugMgr.Ins.canUse(costType, idCard));
    }

    private onUse(): void {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(this.idCard),
            state = TrainCardDrugMgr.Ins.getDrugState(this.costType, this.idCard);
        if (!card || state === TRAINING_STATE.none) return;
        const feed = () => MsgQOLM.TakeActiveCardReq(card.ID, this.count).send();
        if (TrainCardDrugMgr.Ins.canUse(this.costType, card.ID)) feed();
        else if (state === TRAINING_STATE.ready) askToPay(() => (this.count ? ui.text(TEXT.askFeedCardsForGrowth, this.count) : ''), feed);
        else if (state === TRAINING_STATE.noItems) ui.refuse(TEXT.noCardsToEat);
        else ui.refuse(TEXTS[this.costType].refusal[+hasLastLimit(card)]);
    }
}
