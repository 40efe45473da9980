/*
 * Turns the attribute pairs of a card's rank into what the game shows and counts: attribute
 * objects, text lines and battle power. The row's getters read runs of neighbouring type and value
 * cells, so the order of the fields decides what a run covers. The table finds a row by card kind,
 * card and rank, and for a rank in progress joins the rank's attributes with those of its steps.
 * An owned card's training attributes come in through s_train_card_attr.
 */
import { Ins } from '#core';
import {
    attrLines,
    attrPairs,
    attrsPower,
    CARD_ATTR,
    CARD_KIND,
    cellsFrom,
    ConcatObj,
    GetSpecAttrDesc,
    IsRateDisplayed,
    IsSpeAttr,
    RowOf,
    s_battle_power,
    s_card,
    s_train_card_attr,
    showAttrs,
    SubObj,
    sumAttrs,
    TableOf,
    valuesOf,
    VQCardInfoMgr,
    type AttrObj,
    type Dic,
} from '#game';

export const ATTR_LEN = 18;

/** What a rank gives to a card. */
export class s_rank_cost_attr_item extends RowOf({
    id: 0,
    typeid: 0,
    card_id: 0,
    /** The rank. */
    ad: 0,
    attr1: 0,
    attr1_num: 0,
    attr2: 0,
    attr2_num: 0,
    attr3: 0,
    attr3_num: 0,
    attr4: 0,
    attr4_num: 0,
    attr5: 0,
    attr5_num: 0,
    attr6: 0,
    attr6_num: 0,
    attr7: 0,
    attr7_num: 0,
    /** Added with every step towards the next rank. */
    add_attr_type: 0,
    add_attr_val: 0,
    add_attr_type1: 0,
    add_attr_val1: 0,
    add_attr_type2: 0,
    add_attr_val2: 0,
    equip_attr_type1: 0,
    equip_attr_val1: 0,
    equip_attr_type2: 0,
    equip_attr_val2: 0,
    equip_attr_type3: 0,
    equip_attr_val3: 0,
}) {
    /**
     * Counts from 0: 0 reads attr1, 2 reads attr3. An index past the seventh pair gives 0.
     */
    GetAttrType(i: number): number {
        return cellsFrom(this, 'attr1', 7, 2)[i] ?? 0;
    }

    GetAttrNum(i: number): number {
        return cellsFrom(this, 'attr1_num', 7, 2)[i] ?? 0;
    }

    get descObj(): AttrObj {
        return showAttrs(attrPairs(this, 'attr1', 7));
    }

    get desc(): string {
        return attrLines(this.descObj);
    }

    /** With what the owned card has been trained to. */
    get descObjEx(): AttrObj {
        // card_id is a card type, while the training table wants the ID of the owned card, so the
        // card is looked up first. Without one, the plain rank attributes are returned.
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.card_id);
        return !card || s_card.Ins.isMerEmpty(card)
            ? this.descObj
            : ConcatObj(s_train_card_attr.Ins.getTotalActivateAttrObj(card.ID), this.descObj)!;
    }

    get descEx(): string {
        return attrLines(this.descObjEx);
    }

    /** Power of the rank and of one step. */
    get battle_power(): number {
        // Ten pairs run past attr7 into the three add_attr pairs, which is how one step gets
        // counted; a field put between them would shift the run.
        return attrsPower(attrPairs(this, 'attr1', 10));
    }

    get sbp(): number {
        return attrsPower(attrPairs(this, 'equip_attr_type1', 3));
    }

    /** The equipment attributes, in whole numbers. */
    get sDescObj(): AttrObj {
        const attrs: AttrObj = {};
        for (const [type, value] of attrPairs(this, 'equip_attr_type1', 3)) {
            // A rate is kept in hundredths of a percent and loses its fraction here: 1250 becomes
            // "12%".
            s_battle_power.Ins.AddAttrToObj(attrs, type, IsRateDisplayed(type) ? `${Math.floor(value / 100)}%` : Math.floor(value));
        }
        return attrs;
    }

    /**
     * Takes the special attributes among the first six pairs; the seventh isn't looked at.
     */
    get reborn_obj(): AttrObj {
        return sumAttrs(attrPairs(this, 'attr1', 6).filter(([type]) => IsSpeAttr(type)));
    }

    get reborn_spec_desc(): string {
        return GetSpecAttrDesc(this.reborn_obj);
    }

    /**
     * Sums several ranks, with one step of each, since ten pairs are read. Zero and negative
     * values are dropped before adding.
     */
    static getActAttrObj(views: s_rank_cost_attr_item[]): AttrObj {
        return sumAttrs(views.flatMap(view => attrPairs(view, 'attr1', 10)).filter(([, value]) => value > 0));
    }
}

export class s_rank_cost_attr extends TableOf(s_rank_cost_attr_item) {
    static get Ins(): s_rank_cost_attr {
        return Ins(s_rank_cost_attr);
    }

    /** Card kind, card, rank. */
    private readonly ranks = this.rowBy('typeid', 'card_id', 'ad');
    private readonly maxRankObj: Dic<Dic<number>> = {};

    Query(mainType: number, cardId: number, rank: number): s_rank_cost_attr_item | undefined {
        const row = this.ranks[mainType]?.[cardId]?.[rank];
        return this.fresh(row);
    }

    GetMaxRank(mainType: number, cardId = 0): number {
        // Worked out once per kind and card, then kept, so rows parsed after the first call
        // wouldn't raise it. The search starts at 1, the lowest answer.
        return ((this.maxRankObj[mainType] ??= {})[cardId] ??= valuesOf(this.ranks[mainType]?.[cardId]).reduce(
            (max, row) => Math.max(max, this.look(row).ad),
            1,
        ));
    }

    GetBaseAttrObj(mainType: number, cardId: number, rank: number): AttrObj {
        return this.Query(mainType, cardId, rank)?.descObj ?? {};
    }

    /**
     * What a rank gives after some steps (`cur`), what the next one gives (`next`), and the power. `dif` is what the next
     * rank adds, or without diffToNext what a step adds.
     */
    GetCurDifObj(
        mainType: number,
        cardId: number,
        rank: number,
        steps: number,
        diffToNext?: boolean,
    ): { cur: AttrObj; dif: AttrObj; next: AttrObj; bp: number } {
        const row = this.Query(mainType, cardId, rank),
            next = this.Query(mainType, cardId, rank + 1);
        // Without a row for the rank itself, everything is empty. At the top rank only the next
        // row is missing, which empties `next` and a `dif` towards it.
        if (!row?.id) return { cur: {}, dif: {}, next: {}, bp: 0 };
        const step = [
            [row.add_attr_type, row.add_attr_val],
            [row.add_attr_type1, row.add_attr_val1],
            [row.add_attr_type2, row.add_attr_val2],
        ];
        // With a step value of 5, three steps add 15 to `cur`, while a `dif` per step shows 5.
        const times = (n: number): AttrObj => Object.fromEntries(step.map(([type, value]) => [type, value * n]));
        const done: number = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0]?.GetAttr(CARD_ATTR.rankSteps, 0) ?? 0;
        return {
            cur: ConcatObj(row.descObj, steps > 0 ? times(steps) : {})!,
            dif: !diffToNext ? times(1) : next ? SubObj(next.descObj, row.descObj) : {},
            next: next?.descObj ?? {},
            bp: row.battle_power + step.reduce((sum, [type, value]) => sum + s_battle_power.Ins.GetAttrPower(type, value), 0) * done,
        };
    }
}
