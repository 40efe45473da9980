import {
    attrPairs,
    CARD_ATTR,
    CARD_KIND,
    cellsFrom,
    ITEM,
    MainCommon,
    s_rank_cost,
    s_rank_cost_attr,
    s_sj_totem_soul,
    TOTEM_CARD_ID,
    VQCardInfoMgr,
    VQComAttrMgr,
    type CardInfo,
    type s_rank_cost_item,
    type s_sj_totem_soul_item,
} from '#game';

/** The player's card of a totem: 1 to 3 the elements, 101 to 108 the kings. */
export function totemCard(totemType: number): CardInfo | null {
    return VQCardInfoMgr.Ins.GetCardInfoByTypeId(TOTEM_CARD_ID[totemType] ?? 0);
}

/** The cost of one step in a totem's level; nothing at the last level. */
export function totemLevelCost({ mainType, TypeID, rank }: CardInfo): s_rank_cost_item | undefined {
    return rank < s_rank_cost.Ins.GetMaxRank(mainType, TypeID) ? s_rank_cost.Ins.SQuery(TypeID, rank - 1) : undefined;
}

/** The steps towards the next level that the player can take now. */
export function totemStepsAtHand(card: CardInfo): number {
    const cost = totemLevelCost(card);
    if (!cost || !MainCommon.CheckTeamLev(cost.lev_req)) return 0;
    const paid = (item: number, each: number) => (each ? Math.floor(VQComAttrMgr.Ins.QueryAmount(item) / each) : Infinity),
        left = cost.rank_exp / cost.exp - card.GetAttr(CARD_ATTR.rankSteps);
    return left > 0 ? Math.min(left, paid(cost.item_type_req, cost.item_num_req), paid(ITEM.money, cost.money_req)) : 1;
}

/** The level and the items that a totem's next star takes; nothing at the last star. */
export function totemStarCost({ TypeID, soulLevel }: CardInfo): { level: number; items: [type: number, count: number][] } | undefined {
    const row = s_sj_totem_soul.Ins.QueryEx(TypeID, soulLevel);
    if (!row || !s_sj_totem_soul.Ins.QueryEx(TypeID, soulLevel + 1)) return undefined;
    return { level: row.need_lev, items: attrPairs(row, 'cost_item1', 2) };
}

export function canRaiseTotemStar(card: CardInfo): boolean {
    const cost = totemStarCost(card);
    return !!cost && card.rank >= cost.level && cost.items.every(([type, count]) => MainCommon.CheckItemNumEx(type, count));
}

/** What a star adds to each attribute of a totem's level; `rate` is in percent. */
export function totemStarBonus(star: s_sj_totem_soul_item, level: number): { type: number; gain: number; rate: number }[] {
    const row = s_rank_cost_attr.Ins.Query(CARD_KIND.totem, star.card_id, level),
        rates = cellsFrom(star, 'add_attr1_rate', 7);
    return rates.flatMap((rate, i) =>
        row?.GetAttrType(i) && row.GetAttrNum(i)
            ? { type: row.GetAttrType(i), gain: Math.floor((row.GetAttrNum(i) * rate) / 10000), rate: rate / 100 }
            : [],
    );
}
