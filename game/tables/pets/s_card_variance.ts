import { Ins } from '#core';
import { attrColumns, attrPairs, attrsPower, RowOf, s_battle_power, TableOf, type AttrObj } from '#game';

export class s_card_variance_item extends RowOf({
    id: 0,
    typeId: 0,
    /** Variances done. */
    num: 0,
    ...attrColumns(5),
}) {
    GetPower(multiplier = 1): number {
        return attrsPower(this.pairs()) * multiplier;
    }

    /** @param withMax begins with all attributes that the last variance will bring, at 0 */
    GetAttrObj(multiplier = 1, withMax = false): AttrObj {
        const table = s_card_variance.Ins,
            last = table.GetMaxNum(this.typeId);
        const attrs: AttrObj = (withMax && this.num !== last && table.Query(this.typeId, last)?.GetAttrObj(0)) || {};
        for (const [type, value] of this.pairs()) s_battle_power.Ins.AddAttrToObj(attrs, type, value * multiplier);
        return attrs;
    }

    /** Rows may hold more attributes than have a name. */
    private pairs(): [type: number, value: number][] {
        return attrPairs(this, 'attr_type1');
    }
}

/** What each variance gives a card. */
export class s_card_variance extends TableOf(s_card_variance_item) {
    static get Ins(): s_card_variance {
        return Ins(s_card_variance);
    }

    private readonly cards = this.rowBy('typeId', 'num');

    Query(typeId: number, num: number): s_card_variance_item | undefined {
        const row = this.cards[typeId]?.[num];
        return this.fresh(row);
    }

    GetMaxNum(typeId: number): number {
        let max = 1;
        for (const num in this.cards[typeId]) max = Math.max(max, Number(num));
        return max;
    }
}
