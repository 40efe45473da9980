import { Ins } from '#core';
import { CARD_ATTR, CARD_KIND, GetGrownthRate, KeyTable, NON_BABY_PET_ATTR_CUTDOWN, RowOf, type CardInfo } from '#game';

export class s_card_rank_item extends RowOf({
    type_id: 0,
    hp_begin: 0,
    hp_end: 0,
    mp_begin: 0,
    mp_end: 0,
    att_begin: 0,
    att_end: 0,
    phy_def_begin: 0,
    phy_def_end: 0,
    hit_begin: 0,
    hit_end: 0,
    dod_begin: 0,
    dod_end: 0,
    cri_begin: 0,
    cri_end: 0,
    cri_def_begin: 0,
    cri_def_end: 0,
    spe_begin: 0,
    spe_end: 0,
    growth_begin: 0,
    growth_end: 0,
}) {
    get growth_rate_begin(): number {
        return GetGrownthRate(this.growth_begin);
    }
    get growth_rate_end(): number {
        return GetGrownthRate(this.growth_end);
    }
}

/** Fields of a card's attributes 4 to 13. */
const FIELDS = {
    4: 'hp',
    5: 'mp',
    6: 'att',
    7: 'phy_def',
    8: 'spe',
    9: 'hit',
    10: 'dod',
    11: 'cri',
    12: 'cri_def',
    13: 'growth_rate',
} as const;

/** Range in which a card type's attributes are rolled, and how good a roll is. */
export class s_card_rank extends KeyTable(s_card_rank_item) {
    static get Ins(): s_card_rank {
        return Ins(s_card_rank);
    }

    getPetRawMinValByTypeid(typeId: number, attr: number): number {
        return this.bound(typeId, attr, 'begin');
    }

    getPetRawMaxValByTypeid(typeId: number, attr: number): number {
        return this.bound(typeId, attr, 'end');
    }

    getPetobjRawMinVal(card: CardInfo | null | undefined, attr: number): number {
        return card ? this.bound(card.TypeID, attr, 'begin') * this.share(card) : 0;
    }

    getPetobjRawMaxVal(card: CardInfo | null | undefined, attr: number): number {
        return card ? this.bound(card.TypeID, attr, 'end') * this.share(card) : 0;
    }

    /** Where a card's attribute lies in its range, 0 to 100. */
    GetPetPoint(card: CardInfo | null | undefined, attr: number): number {
        const min = this.getPetobjRawMinVal(card, attr);
        return this.pointVal((card?.GetAttr(attr, 0) ?? 0) - min, this.getPetobjRawMaxVal(card, attr) - min);
    }

    /** A value outside its range counts as 0. */
    pointVal(value: number, range: number): number {
        if (range === 0) return 100;
        const point = Math.floor((100 * value) / range);
        return point >= 0 && point <= 100 ? point : 0;
    }

    /** Grade 0 to 7 of a point. */
    pointRule(point: number): number {
        return point ? 1 + [60, 70, 80, 90, 95, 100].filter(from => point >= from).length : 0;
    }

    private bound(typeId: number, attr: number, end: 'begin' | 'end'): number {
        const row = this.Query(typeId),
            field = FIELDS[attr as keyof typeof FIELDS];
        return row && field ? row[`${field}_${end}`] : 0;
    }

    /** Mercenaries that are no babies roll in a lower range. */
    private share(card: CardInfo): number {
        return card.mainType === CARD_KIND.mercenary && card.GetAttr(CARD_ATTR.isBaby, 0) !== 1 ? 1 - NON_BABY_PET_ATTR_CUTDOWN / 10000 : 1;
    }
}
