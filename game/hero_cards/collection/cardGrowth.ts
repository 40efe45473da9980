// Rules of a card's growth that depend on nothing but the card and the tables: the stand-in server reckons by them too.
import {
    attrPairs,
    CARD_ATTR,
    CARD_KIND,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GetStarUpByQua,
    GOD_MER_SUB_LEV,
    PRICE_LIST,
    s_battle_power,
    s_card,
    s_card_soul_attr,
    s_card_soul_cost,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_common,
    s_god_mer_star,
    s_rank_cost,
    s_rank_cost_attr,
    s_sacrifice_price,
    s_skill,
    showAttrs,
    type AttrObj,
    type CardInfo,
} from '#game';

/** The type of `s_common` that holds the talent boxes of each quality. */
const BOXES_OF_QUALITY = 8;

/** The highest soul level of a card. */
export function maxSoulLevel({ mainType, TypeID }: { mainType: number; TypeID: number }): number {
    if (mainType === CARD_KIND.godMercenary) return s_card_soul_cost_new.Ins.GetMaxSoul(TypeID);
    const costs = s_card_soul_cost.Ins,
        top = costs.GetMaxSoulLev(mainType);
    if (mainType !== CARD_KIND.mercenary) return top;
    // A pet can't gain a star that asks for more than its last rank.
    const last = lastPetRank(TypeID),
        kind = s_card.Ins.QuerySubType(TypeID);
    let star = 0;
    while (star < top && (costs.Query(mainType, star, kind)?.rank ?? 0) <= last) star++;
    return star;
}

/** The rank at which a pet's quality lets it end. */
export function lastPetRank(typeId: number): number {
    const kind = CARD_KIND.mercenary;
    return s_rank_cost.Ins.getMaxRankBySoul(kind, GetStarUpByQua(kind, s_card.Ins.QueryQua(typeId)));
}

/** The highest rank that a card's soul level allows. */
export function rankCeiling(card: CardInfo, soulLevel = card.soulLevel): number {
    const ceiling = s_rank_cost.Ins.getMaxRankBySoul(card.mainType, soulLevel);
    return card.mainType === CARD_KIND.mercenary ? Math.min(ceiling, lastPetRank(card.TypeID)) : ceiling;
}

/** The talent boxes that a god mercenary's quality gives it, open or not. */
export function talentBoxes(typeId: number): number {
    return s_common.Ins.getCfgVal(BOXES_OF_QUALITY, 2, s_card.Ins.QueryQua(typeId)) ?? 0;
}

/** Sub-stars that a god mercenary has lit at its soul level, 0 to 10. */
export function litSubStars(card: CardInfo): number {
    return Math.min(Math.max(card.GetAttr(CARD_ATTR.godStar) - card.soulLevel * GOD_MER_SUB_LEV, 0), GOD_MER_SUB_LEV);
}

/** Experience that a pet or a god mercenary lacks for so many ranks. */
export function expForRanks(card: CardInfo, ranks: number): number {
    let sum = 0;
    for (let i = 0; i < ranks; i++) {
        const row = s_rank_cost.Ins.Query(card.mainType, (card.rank || 1) + i);
        if (row) sum += row.rank_exp - (i ? 0 : card.GetAttr(CARD_ATTR.rankSteps));
    }
    return sum;
}

/** Adds attributes to others, be rates given as numbers or as texts. */
export function addAttrs(into: AttrObj, attrs: AttrObj | null | undefined): AttrObj {
    for (const type in attrs) s_battle_power.Ins.AddAttrToObj(into, Number(type), attrs[Number(type)] ?? 0);
    return into;
}

/** What a card has from its rank, soul level, sub-stars and variations. */
export function growthAttrs(card: CardInfo): AttrObj {
    const { mainType, TypeID } = card;
    if (mainType !== CARD_KIND.godMercenary) return addAttrs(s_card.Ins.GetMerRankAttrObj(card), s_card.Ins.GetVariatedAttrObj(card));
    const attrs = s_rank_cost_attr.Ins.GetBaseAttrObj(mainType, TypeID, card.rank);
    addAttrs(attrs, s_god_mer_star.Ins.Query(TypeID, card.GetAttr(CARD_ATTR.godStar))?.descObj);
    return addAttrs(attrs, s_card_soul_attr.Ins.QueryObj(TypeID, card.soulLevel));
}

/** The power that a card's next soul level adds, with the skills that rise with it: four of a god mercenary, two of a pet. */
export function soulGain(card: CardInfo): number {
    const { TypeID, soulLevel, mainType } = card,
        isGod = mainType === CARD_KIND.godMercenary,
        slots = isGod ? [0, 1, 2, 3].map(i => CARD_ATTR.mainSkill + i) : [CARD_ATTR.mainSkill, CARD_ATTR.godSkill],
        powerAt = (soul: number) => s_card_soul_attr.Ins.queryBy(TypeID, soul)?.bp ?? 0;
    return slots.reduce(
        (sum, slot) => {
            const [now, next] = [0, 1].map(step => s_skill.Ins.Query(card.GetAttr(slot, 0) + step)?.battle_power);
            return now && next ? sum + next - now : sum;
        },
        Math.floor(powerAt(soulLevel + 1) - powerAt(soulLevel)),
    );
}

/** What a card has from its star level. */
export function starLevelAttrs(card: CardInfo, star: number = card.GetAttr(CARD_ATTR.starLevel)): AttrObj {
    const row = s_card_star_cost.Ins.QueryByStar(card.TypeID, star);
    return row ? showAttrs(attrPairs(row, 'attrType1', 3)) : {};
}

/** Battle power of a card that has these attributes: theirs, that of its star level and that of its skills. */
export function cardPower(card: CardInfo, attrs: AttrObj): number {
    const power = s_battle_power.Ins;
    const skills = [
        ...card.skillsIn(CARD_ATTR.mainSkill, D_CARD_SKILL_SKILL_MAX + 1),
        ...card.talents(),
        ...card.getAmuletSkills(),
        ...card.skillsIn(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX),
    ];
    const ofSkills = skills.reduce((sum, id) => sum + (s_skill.Ins.Query(id)?.battle_power ?? 0), 0);
    return Math.floor(power.GetObjAttrPower(attrs) + power.GetObjAttrPower(starLevelAttrs(card)) + ofSkills);
}

/** A pet pays for any skill's next level by its comprehension level, which then rises. */
export function comprehensionCost(pet: CardInfo): { cost_type: number; cost_num: number } {
    return {
        cost_type: s_card.Ins.Query(pet.TypeID)?.skill_cost ?? 0,
        cost_num: s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.petComprehension, pet.GetAttr(CARD_ATTR.comprehension) + 1),
    };
}
