import { Observer, type InBuffer } from '#core';
import {
    addAttrs,
    CARD_ATTR,
    CARD_KIND,
    CardBaseInfo,
    CardPositions,
    CardScoreDetailInfo,
    DATA_SET,
    EVT_CARD_SCORE_DETAIL,
    maxSoulLevel,
    s_battle_power,
    s_card,
    s_card_soul_cost,
    s_card_star_cost,
    s_rank_cost_attr,
    s_train_card_attr,
    ui,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    type AttrObj,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';

/** The three main attributes show in totals even when nothing adds to them. */
const noTotals = (): AttrObj => ({ 1: 0, 2: 0, 3: 0 });

function rankTotals(looks: readonly CardInfo[]): { num: number; tbp: number; tattr: AttrObj } {
    const totals = { num: 0, tbp: 0, tattr: noTotals() };
    for (const { mainType, TypeID, rank } of looks) {
        const row = s_rank_cost_attr.Ins.Query(mainType, TypeID, rank || 1);
        if (!row) continue;
        totals.num++;
        totals.tbp += row.battle_power;
        addAttrs(totals.tattr, row.descObj);
    }
    return totals;
}

function fedTotals(looks: readonly CardInfo[]): { tbp: number; tattr: AttrObj } {
    const tattr = noTotals();
    for (const card of looks) addAttrs(tattr, s_train_card_attr.Ins.getTotalActivateAttrObj(card.ID));
    return { tbp: s_battle_power.Ins.GetObjAttrPower(tattr), tattr };
}

/** Details of scores, and sums over the cards of a main type. A part of `VQCardInfoMgr`. */
export abstract class CardTotals extends CardPositions {
    private readonly scores = new Map<number, CardScoreDetailInfo>();

    override ClearCache(): void {
        super.ClearCache();
        this.scores.clear();
    }

    onCardScoreDetailRet(r: InBuffer): void {
        if (!r.popUint8()) return void ui.refuse(TEXT.scoreDetailsUnavailable);
        const idCard = r.popInt64(),
            info = this.scores.get(idCard) ?? new CardScoreDetailInfo();
        info.idCard = idCard;
        info.totalScore = r.popUint32();
        info.artifactType = r.popUint32();
        info.artifactLev = r.popUint32();
        info.parse(r);
        this.scores.set(idCard, info);
        Observer.dispatchEvent(EVT_CARD_SCORE_DETAIL);
    }

    getCardScoreInfo(uid: number): CardScoreDetailInfo | null {
        return this.scores.get(uid) ?? null;
    }

    /** How many looks of a main type are activated, and the power and attributes of their ranks. */
    ShowInfo(mainType: number): { num: number; tbp: number; tattr: AttrObj } {
        return rankTotals(this.activatedLooks(mainType));
    }

    /** What the activation items fed to the looks of a main type add. */
    SkinAvtShowInfo(mainType: number): { tbp: number; tattr: AttrObj } {
        return fedTotals(this.activatedLooks(mainType));
    }

    /** The power of all that a wardrobe lists as owned, also of the outfit and the title that everyone has. */
    getTotalShowPower(mainType: number): number {
        const carrier = s_card.Ins.QuerySkinSelf(mainType)?.id,
            looks = this.GetDicByCType(mainType).filter(card => card.TypeID !== carrier);
        return rankTotals(looks).tbp + fedTotals(looks).tbp;
    }

    /** How many of its activation items a card's next star takes. Most cards pay for stars with their chips. */
    itemsForNextStar({ TypeID, mainType, soulLevel }: CardInfo): number {
        const type = s_card.Ins.Query(TypeID);
        if (!type || type.piece !== type.activate_item) return 0;
        return s_card_soul_cost.Ins.Query(mainType, soulLevel, type.subType)?.card_chip ?? 0;
    }

    /** The same for its next star and its next extra star together. */
    itemsForNextStars(card: CardInfo): number {
        const extra = s_card_star_cost.Ins.QueryByStar(card.TypeID, card.GetAttr(CARD_ATTR.starLevel));
        return (
            (card.soulLevel < maxSoulLevel(card) ? this.itemsForNextStar(card) : 0) +
            (extra?.costItem === s_card.Ins.QueryActiveItem(card.TypeID) ? extra.costNum : 0)
        );
    }

    /** An activation item is spare when its card is owned and the next star can do without it. */
    canDecompose(itemType: number, showTip = false): boolean {
        const type = s_card.Ins.QueryByActItem(itemType);
        if (!type) return false;
        const card = this.GetCardInfoByTypeId(type.id);
        if (!card) return showTip && ui.refuse(TEXT.splitNeedsActivatedCard);
        if (card.soulLevel >= maxSoulLevel(card)) return true;
        return (
            VQComAttrMgr.Ins.QueryAmount(itemType, 0, DATA_SET.items) > this.itemsForNextStar(card) ||
            (showTip && ui.refuse(TEXT.cardStillNeededForStars))
        );
    }

    /** The activation items of a main type that the player holds. */
    getActivationCardDecompose(mainType: number): number[] {
        return s_card.Ins.QueryByType(mainType)
            .map(([typeId]) => s_card.Ins.QueryActiveItem(typeId))
            .filter(item => item && VQComAttrMgr.Ins.HasItem(item));
    }

    /** All mercenaries of the table. The filters 1 and 2 both keep the sub-types 1 and 2; any other keeps all. */
    GetPetArr(filter: number): CardBaseInfo[] {
        const cards = s_card.Ins,
            isPair = (value: number) => value === 1 || value === 2;
        return cards
            .QueryByType(CARD_KIND.mercenary)
            .filter(([typeId]) => !isPair(filter) || isPair(cards.QuerySubType(typeId)))
            .map(([typeId]) => new CardBaseInfo(typeId, this.TransTypeId2Uid(typeId)))
            .sort((a, b) => cards.sortByActState(a, b));
    }

    /** All cards of a main type but the one that carries it. */
    private activatedLooks(mainType: number): CardInfo[] {
        const slot = VQUserCardInfoMgr.Ins.Query(mainType);
        return slot ? this.GetDicByCType(mainType).filter(card => card.ID !== slot.cardInit) : [];
    }
}
