import { Ins, Observer, times, type InBuffer } from '#core';
import {
    ATTR,
    canTrainCardTake,
    CARD_KIND,
    EVT_RELOGIN,
    GetPetActiveLimit,
    getSkinActiveLimit,
    getSkinActiveMinLev,
    isMainLookKind,
    MainCommon,
    nextLookStep,
    ownAttr,
    s_card,
    s_item_type,
    s_train_card_attr,
    s_train_card_cost,
    TRAINING,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    type CardInfo,
    type Dic,
    type s_card_item,
    type s_train_card_cost_item,
} from '#game';

export const TRAINING_STATE = { none: 0, noItems: 1, lowRank: 2, top: 3, petLimit: 4, ready: 5, lookLimit: 6 } as const;

/** The steps taken in one training. */
export class TrainCardDrugInfo {
    curNum = 0;

    constructor(
        readonly cType: number,
        readonly costType: number,
        readonly itemType: number,
    ) {}
}

/** The item under which a training is counted. All cards of a kind share their pills. */
export function trainingItemOf(training: number, { mainType, TypeID }: { mainType: number; TypeID: number }): number {
    if (training !== TRAINING.pills) return s_card.Ins.QueryActiveItem(TypeID);
    return s_train_card_cost.Ins.queryByCount(mainType, 0)?.cost_type ?? 0;
}

/** How many of its activation items a card may take in all. */
export function activationLimit({ mainType, soulLevel }: CardInfo, teamLevel: number): number {
    return mainType === CARD_KIND.mercenary ? GetPetActiveLimit(soulLevel) : getSkinActiveLimit(mainType, teamLevel);
}

/** Mirrors the trainings of cards, and says whether a step can be taken. */
export class TrainCardDrugMgr {
    static get Ins(): TrainCardDrugMgr {
        return Ins(TrainCardDrugMgr);
    }

    /** Card kind, training, item. */
    private trainCardDicInfo: Dic<Dic<Dic<TrainCardDrugInfo>>> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        this.trainCardDicInfo = {};
    }

    parseTraindCardInfos(r: InBuffer): void {
        times(r.popUint32(), r, () => this.updTrainCardInfo(r));
    }

    updTrainCardInfo(r: InBuffer): void {
        const training = r.popUint8(),
            record = this.recordOf(r.popUint8(), training, r.popUint32());
        record.curNum = r.popUint32();
    }

    getTrainCardInfo(mainType: number, training: number, item: number): TrainCardDrugInfo | null {
        return this.trainCardDicInfo[mainType]?.[training]?.[item] ?? null;
    }

    /** The record of an owned card; null if it doesn't take the training. */
    getTrainCardInfoEx(training: number, uid: number): TrainCardDrugInfo | null {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(uid),
            item = card && canTrainCardTake(card.mainType, training) && trainingItemOf(training, card);
        return item && s_item_type.Ins.Query(item) ? this.recordOf(card.mainType, training, item) : null;
    }

    /** The tier of pills that a card has come to. */
    getTier(uid: number): s_train_card_cost_item | undefined {
        const record = this.getTrainCardInfoEx(TRAINING.pills, uid);
        return record ? s_train_card_cost.Ins.queryByCount(record.cType, record.curNum) : undefined;
    }

    getCostItemType(training: number, uid: number): number {
        return (training === TRAINING.pills ? this.getTier(uid)?.cost_type : this.getTrainCardInfoEx(training, uid)?.itemType) ?? 0;
    }

    /** One of `TRAINING_STATE`. */
    getDrugState(training: number, uid: number): number {
        const record = this.getTrainCardInfoEx(training, uid),
            card = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        if (!record || !card) return TRAINING_STATE.none;
        if (training === TRAINING.pills) {
            const tier = this.getTier(uid)!;
            if (card.rank < tier.rank_lev) return TRAINING_STATE.lowRank;
            if (record.curNum >= tier.max_count) return TRAINING_STATE.top;
            return VQComAttrMgr.Ins.QueryAmount(tier.cost_type) < tier.cost_num ? TRAINING_STATE.noItems : TRAINING_STATE.ready;
        }
        if (training === TRAINING.look && !this.isShowBtn(training, card.TypeID)) return TRAINING_STATE.none;
        if (!VQComAttrMgr.Ins.QueryAmount(record.itemType)) return TRAINING_STATE.noItems;
        if (this.activationsLeft(training, uid)) return TRAINING_STATE.ready;
        return training === TRAINING.pet ? TRAINING_STATE.petLimit : TRAINING_STATE.lookLimit;
    }

    /** A step can be taken, and costs nothing that the card's next stars need. */
    canUse(training: number, uid: number): boolean {
        return (
            this.getDrugState(training, uid) === TRAINING_STATE.ready &&
            VQComAttrMgr.Ins.QueryAmount(this.getCostItemType(training, uid)) > this.activationsKept(training, uid)
        );
    }

    /** Activation items that a pet or a look keeps for its next stars. */
    activationsKept(training: number, uid: number): number {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        if (!card || training === TRAINING.pills) return 0;
        if (training === TRAINING.pet) return VQCardInfoMgr.Ins.itemsForNextStars(card);
        // Dresses gain no stars.
        const step = isMainLookKind(card.mainType) && nextLookStep(card);
        return step && step.item_type_req === s_card.Ins.QueryActiveItem(card.TypeID) ? step.item_num_req : 0;
    }

    /** Activation items that a pet or a look may still take. A look's limit rises with the team level. */
    activationsLeft(training: number, uid: number, teamLevel = ownAttr(ATTR.level)): number {
        const record = this.getTrainCardInfoEx(training, uid),
            card = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        return record && card ? Math.max(0, activationLimit(card, teamLevel) - record.curNum) : 0;
    }

    CanEatNum(uid: number): number {
        return this.activationsLeft(TRAINING.pet, uid);
    }

    /** Cards of the type gain something from their activation items. */
    isShowBtn(training: number, typeId: number): boolean {
        const row = s_card.Ins.Query(typeId);
        return !!row && canTrainCardTake(row.mainType, training) && !!s_train_card_attr.Ins.query(row.activate_item);
    }

    getTrainCards(training: number): number[] {
        return Object.values(CARD_KIND).filter(kind => canTrainCardTake(kind, training));
    }

    /** Opens the window in which the owned card of a row takes its activation items. */
    cfgSkinAvt(row: s_card_item | null | undefined, training: number): void {
        const card = row && canTrainCardTake(row.mainType, training) && VQCardInfoMgr.Ins.GetCardInfoByTypeId(row.id);
        if (card && MainCommon.requireLevel(getSkinActiveMinLev(card.mainType))) ui.openFor(WND.cardActivationTraining, card.ID, training);
    }

    private recordOf(mainType: number, training: number, item: number): TrainCardDrugInfo {
        return (((this.trainCardDicInfo[mainType] ??= {})[training] ??= {})[item] ??= new TrainCardDrugInfo(mainType, training, item));
    }
}
