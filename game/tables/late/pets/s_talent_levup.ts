/*
 * Finds a talent row by card type and level, and turns its attribute pairs into text, a power
 * figure or a summed object. All three start from pairs(), so they work on the same attributes.
 */
import { Ins } from '#core';
import { attrColumns, attrPairs, attrsPower, GetEffectVal, RowOf, s_effect, sumAttrs, TableOf, type AttrObj } from '#game';

/** A level of a card's talent. */
export class s_talent_levup_item extends RowOf({
    id: 0,
    card_typeid: 0,
    lev: 0,
    con_lev_needed: 0,
    cost_type: 0,
    cost_num: 0,
    per_exp: 0,
    total_exp: 0,
    ...attrColumns(4),
}) {
    get desc(): string {
        return this.pairs()
            .map(([type, value]) => `${s_effect.Ins.QueryDesc(type)}:${GetEffectVal(type, value)}`)
            .join('\n');
    }

    get power(): number {
        return attrsPower(this.pairs());
    }

    get attr_obj(): AttrObj {
        return sumAttrs(this.pairs());
    }

    /**
     * Reads the four pairs that start at attr_type1. The columns come from attrColumns(4), so both
     * fours must change together.
     */
    private pairs(): [type: number, value: number][] {
        return attrPairs(this, 'attr_type1', 4);
    }
}

export class s_talent_levup extends TableOf(s_talent_levup_item) {
    static get Ins(): s_talent_levup {
        return Ins(s_talent_levup);
    }

    /** Card, level. */
    private readonly talentDicInfo = this.rowBy('card_typeid', 'lev');

    Query(cardTypeId: number, lev: number): s_talent_levup_item | undefined {
        return this.view(this.talentDicInfo[cardTypeId]?.[lev]);
    }
}
