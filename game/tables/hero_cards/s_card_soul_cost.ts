import { Ins } from '#core';
import { CARD_ATTR, MainCommon, RowOf, s_card, TableOf, ui, type CardInfo } from '#game';
import { TEXT } from '#texts';

export class s_card_soul_cost_item extends RowOf({
    id: 0,
    /** The level that is raised. */
    soul: 0,
    /** Level that cards other than mercenaries need. */
    lev: 0,
    money: 0,
    card_chip: 0,
    /** What the level adds to the card's rank attributes. */
    extra_per: 0,
    /** Card main type. */
    card_type: 0,
    rank: 0,
    subtype: 0,
}) {}

/** Price of soul levels, by card main type and sub-type. */
export class s_card_soul_cost extends TableOf(s_card_soul_cost_item) {
    static get Ins(): s_card_soul_cost {
        return Ins(s_card_soul_cost);
    }

    private readonly types = this.rowBy('card_type', 'soul', 'subtype');

    Query(mainType: number, soul: number, subtype: number): s_card_soul_cost_item | undefined {
        const row = this.types[mainType]?.[soul]?.[subtype];
        return this.fresh(row);
    }

    GetMaxSoulLev(mainType: number): number {
        return Math.max(1, Number(Object.keys(this.types[mainType] ?? {}).at(-1) ?? 1));
    }

    /** Chips that a rebirth gives back. */
    getRebirthCost(mainType: number, soul: number, subtype: number): number {
        let sum = 0;
        for (let lev = 0; lev < soul; lev++) sum += this.Query(mainType, lev, subtype)?.card_chip ?? 0;
        return sum;
    }

    CanUp(card: CardInfo | null | undefined, checkItems: boolean, showTip = false): boolean {
        if (!card) return false;
        const soul = card.GetAttr(CARD_ATTR.soulLevel, 0);
        if (soul >= this.GetMaxSoulLev(card.mainType)) return false;
        const row = this.Query(card.mainType, soul, s_card.Ins.QuerySubType(card.TypeID));
        if (!row) return false;
        if (row.rank > card.GetAttr(CARD_ATTR.rank, 0)) return showTip && ui.refuse(TEXT.needsRankFirst, row.rank);
        return !checkItems || MainCommon.CheckItemNumWithTip(s_card.Ins.QueryPiece(card.TypeID), row.card_chip, showTip);
    }
}
