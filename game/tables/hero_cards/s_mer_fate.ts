import { Ins } from '#core';
import {
    attrPairs,
    attrsPower,
    CARD_ATTR,
    cellsFrom,
    RowOf,
    s_card,
    TableOf,
    valuesOf,
    VQCardInfoMgr,
    type AttrObj,
    type CardInfo,
    type Dic,
    type Row,
} from '#game';

export const MER_FATE_ATTR_MAX_NUM = 4;

/** One level of a bond between two or three cards. */
export class s_mer_fate_item extends RowOf({
    id: 0,
    card_type: 0,
    /** Tab of the window. */
    mer_type: 0,
    /** The bond; all its levels share it. */
    relative_type: 0,
    lev: 0,
    fate_name: '',
    /** What the members' soul levels must add up to. */
    total_soul_lev: 0,
    mer1: 0,
    mer2: 0,
    mer3: 0,
    attr1: 0,
    attr1_num: 0,
    attr2: 0,
    attr2_num: 0,
    attr3: 0,
    attr3_num: 0,
    attr4: 0,
    attr4_num: 0,
}) {
    get power(): number {
        return attrsPower(attrPairs(this, 'attr1', MER_FATE_ATTR_MAX_NUM));
    }

    /** The card types of the two or three members. */
    get members(): number[] {
        return [this.mer1, this.mer2, this.mer3].filter(type => s_card.Ins.Query(type));
    }

    get attObj(): AttrObj {
        return Object.fromEntries(attrPairs(this, 'attr1', MER_FATE_ATTR_MAX_NUM));
    }

    getAttrType(i: number): number {
        return cellsFrom(this, 'attr1', MER_FATE_ATTR_MAX_NUM, 2)[i - 1] ?? 0;
    }

    getAttrVal(i: number): number {
        return cellsFrom(this, 'attr1_num', MER_FATE_ATTR_MAX_NUM, 2)[i - 1] ?? 0;
    }

    /** True when all members are owned and their souls suffice. A third member without a card means that there are two. */
    canActive(): boolean {
        const members = [this.mer1, this.mer2, this.mer3].map(type => ({
            known: !!s_card.Ins.Query(type),
            card: VQCardInfoMgr.Ins.GetCardInfoByTypeId(type),
        }));
        if (members.some(({ known, card }) => known !== !!card) || !members[0].card || !members[1].card) return false;
        return this.total_soul_lev <= members.reduce((sum, { card }) => sum + (card?.GetAttr(CARD_ATTR.soulLevel, 0) ?? 0), 0);
    }
}

export class s_mer_fate extends TableOf(s_mer_fate_item) {
    static get Ins(): s_mer_fate {
        return Ins(s_mer_fate);
    }

    /** Card kind, first or second member, row id. */
    override dicData: Dic<Dic<Dic<Row>>> = {};
    /** Card kind, tab, bond, level. */
    private readonly merReFateDic: Dic<Dic<Dic<Dic<Row>>>> = {};
    /** Card kind, bond, level. */
    private readonly merFatedic: Dic<Dic<Dic<Row>>> = {};
    private readonly mermaxDic: Dic<Dic<Row>> = {};
    private readonly merNoActDic: Dic<Dic<s_mer_fate_item>> = {};

    override parseItem(row: Row): void {
        const { id, card_type, mer_type, relative_type, lev, mer1, mer2 } = this.look(row);
        for (const member of [mer1, mer2]) ((this.dicData[card_type] ??= {})[member] ??= {})[id] = row;
        (((this.merReFateDic[card_type] ??= {})[mer_type] ??= {})[relative_type] ??= {})[lev] = row;
        ((this.merFatedic[card_type] ??= {})[relative_type] ??= {})[lev] = row;
        (this.mermaxDic[card_type] ??= {})[relative_type] = row;
        (this.merNoActDic[card_type] ??= {})[relative_type] ??= this.fresh(row);
    }

    /** The bonds in which a card is the first or second member, by row id. */
    Query(cardType: number, memberTypeId: number): Dic<Row> | undefined {
        return this.dicData[cardType]?.[memberTypeId];
    }

    /** The first card's bonds that the three cards' souls suffice for. */
    Query2Fate(cardType: number, card1: CardInfo | null, card2: CardInfo | null, card3: CardInfo | null): Dic<Row> | undefined {
        const fates = card1 && card2 && card3 ? this.Query(cardType, card1.TypeID) : undefined;
        return (
            fates &&
            Object.fromEntries(
                valuesOf(fates)
                    .filter(row => this.isMeetReq(this.look(row), card1!, card2!, card3!))
                    .map(row => [row[0], row]),
            )
        );
    }

    isMeetReq(fate: s_mer_fate_item, ...cards: CardInfo[]): boolean {
        return fate.total_soul_lev <= cards.reduce((sum, card) => sum + card.GetAttr(CARD_ATTR.soulLevel, 0), 0);
    }

    GetMerFateDic(cardType: number, merType = 1): Dic<Dic<Row>> | undefined {
        return this.merReFateDic[cardType]?.[merType];
    }

    GetMerFateRlativeDic(cardType: number, relativeType: number, lev = 1): s_mer_fate_item | undefined {
        return this.fresh(this.merFatedic[cardType]?.[relativeType]?.[lev]);
    }

    GetMerFateLevDic(cardType: number, merType = 1, relativeType: number, lev = 1): s_mer_fate_item | undefined {
        return this.fresh(this.merReFateDic[cardType]?.[merType]?.[relativeType]?.[lev]);
    }

    /** The top level of a bond. */
    getMaxFateDic(cardType: number, relativeType: number): s_mer_fate_item | undefined {
        return this.view(this.mermaxDic[cardType]?.[relativeType]);
    }

    /** The first level of every bond; the player's progress puts later levels in their place. */
    getFateObj(cardType: number): Dic<s_mer_fate_item> | undefined {
        return this.merNoActDic[cardType];
    }
}
