import { Ins } from '#core';
import { _SD, attrLines, attrPairs, RowOf, s_battle_power, showAttrs, TableOf, type AttrObj } from '#game';

export class s_card_soul_attr_item extends RowOf({
    id: 0,
    card_id: 0,
    soul_lev: 0,
    attr_type1: 0,
    attr_val1: 0,
    attr_type8: _SD(17, 0),
    attr_val8: _SD(18, 0),
    /** The special effect of the level, which has a line of its own. */
    attr_type9: _SD(19, 0),
    attr_val9: _SD(20, 0),
    attr_type10: _SD(21, 0),
    attr_val10: _SD(22, 0),
}) {
    /** The eight attributes as the player sees them. */
    get descObj(): AttrObj {
        return showAttrs(attrPairs(this, 'attr_type1', 8));
    }

    get desc(): string {
        return attrLines(this.descObj);
    }

    /** Battle power. */
    get bp(): number {
        return s_battle_power.Ins.GetObjAttrPower(this.descObj);
    }
}

/** What a card gains by its soul level. */
export class s_card_soul_attr extends TableOf(s_card_soul_attr_item) {
    static get Ins(): s_card_soul_attr {
        return Ins(s_card_soul_attr);
    }

    private readonly cards = this.rowsBy('card_id');

    queryBy(cardId: number, soulLev: number): s_card_soul_attr_item | undefined {
        return this.view(this.cards[cardId]?.find(row => this.look(row).soul_lev === soulLev));
    }

    QueryObj(cardId: number, soulLev: number): AttrObj {
        return this.queryBy(cardId, soulLev)?.descObj ?? {};
    }
}
