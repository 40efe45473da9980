// How cards gain ranks: looks and the like step by step, pets and god mercenaries by experience.
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    expForRanks,
    GM_UP_COST_ITEM,
    GM_UP_COST_ITEM1,
    GM_UP_COST_ITEM2,
    GM_UP_COST_NUM_PER,
    GM_UP_EXP1,
    GM_UP_EXP2,
    ITEM,
    MsgML,
    MsgVX,
    PET_UP_EXP,
    REBORN_PODWER_RANK_LEV,
    REBORN_POWER_RANK_MONEY,
    s_item_type,
    s_rank_cost,
    s_rank_direct,
    EXP_DRUG,
} from '#game';
import { on } from '../../game/answers';
import { grow, withAutoBuy } from '../../game/cardRules';
import { cardAttr, hasRank, infoOf, rankRow, setCardAttr, slotOf, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { pay, type Amount } from '../../game/items';
import { attr } from '../../game/role';

/** The experience of each item, by the kind that takes it. */
const EXP_ITEMS: Record<number, Record<number, number>> = {
    [CARD_KIND.godMercenary]: { [GM_UP_COST_ITEM1]: GM_UP_EXP1, [GM_UP_COST_ITEM2]: GM_UP_EXP2 },
    [CARD_KIND.mercenary]: { [ITEM.petRankItem]: PET_UP_EXP },
};

const rankOf = (card: Card) => cardAttr(card, CARD_ATTR.rank);

/** There is a rank above this one, and the card's soul level and the role's level allow it. */
function mayLeave(c: Connection, card: Card, rank: number): boolean {
    const row = rankRow(card, rank);
    return (
        !!row && hasRank(card, rank + 1) && row.soul_lev_req <= cardAttr(card, CARD_ATTR.soulLevel) && row.lev_req <= attr(c, ATTR.level)
    );
}

function setRank(c: Connection, card: Card, rank: number, steps = 0): void {
    setCardAttr(c, card, CARD_ATTR.rankSteps, steps);
    setCardAttr(c, card, CARD_ATTR.rank, rank);
}

// By experience

/** Ranks that a card may gain now. */
function openRanks(c: Connection, card: Card): number {
    let count = 0;
    while (mayLeave(c, card, rankOf(card) + count)) count++;
    return count;
}

/** Takes no more items than the open ranks need. */
function feed(c: Connection, card: Card, item: number, offered: number): boolean {
    const each = EXP_ITEMS[card.mainType]?.[item],
        room = expForRanks(infoOf(card), openRanks(c, card)),
        count = each ? Math.min(offered, Math.ceil(room / each)) : 0;
    if (!count || !pay(c, [[item, count]])) return false;
    let rank = rankOf(card),
        exp = cardAttr(card, CARD_ATTR.rankSteps) + Math.min(room, count * each);
    while (exp && exp >= rankRow(card, rank)!.rank_exp) exp -= rankRow(card, rank++)!.rank_exp;
    setRank(c, card, rank, exp);
    return true;
}

function priceOfRanks(card: Card, ranks: number): Amount {
    const exp = expForRanks(infoOf(card), ranks);
    if (card.mainType === CARD_KIND.godMercenary) return [GM_UP_COST_ITEM, exp * GM_UP_COST_NUM_PER];
    const { emoney_type, emoney_price } = s_item_type.Ins.Query(ITEM.petRankItem)!;
    return [emoney_type, emoney_price * Math.ceil(exp / PET_UP_EXP)];
}

/** As many of the ranks as the money pays for. */
function buyRanks(c: Connection, card: Card, wanted: number): boolean {
    for (let ranks = EXP_ITEMS[card.mainType] ? Math.min(wanted, openRanks(c, card)) : 0; ranks > 0; ranks--) {
        const price = priceOfRanks(card, ranks);
        if (!price[0] || !price[1] || !pay(c, [price])) continue;
        setRank(c, card, rankOf(card) + ranks);
        return true;
    }
    return false;
}

// By steps

/** A pill lifts the card of a kind by a whole rank; an experience drug makes several steps. */
function takePill(c: Connection, card: Card, item: number): boolean {
    const row = s_rank_direct.Ins.Query(item),
        rank = rankOf(card);
    if (!row || slotOf(c, row.card_type).base !== card.ID || !row.validForRank(rank)) return false;
    const { rank_exp, exp, item_type_req } = rankRow(card, rank)!,
        full = rank_exp / exp,
        taken = cardAttr(card, CARD_ATTR.rankSteps),
        steps = taken + row.exp_times;
    // The step from a full rank to the next one is free, so no pill is taken for it.
    if (taken >= full || !hasRank(card, rank + 1) || !pay(c, [[item, 1]])) return false;
    const isDrug = row.pill_type === EXP_DRUG,
        // The steps that were paid for count at the next rank, unless it takes another material.
        keepsSteps = !isDrug && rankRow(card, rank + 1)!.item_type_req === item_type_req;
    if (isDrug && steps < full) setRank(c, card, rank, steps);
    else setRank(c, card, rank + 1, keepsSteps ? taken : 0);
    return true;
}

/** The cards of the kinds that are reborn wait at a full rank for one more request, which is free; all others go on at once. */
function step(c: Connection, card: Card, autoBuy: boolean, item: number): boolean {
    const { mainType } = card,
        rank = rankOf(card),
        costs = s_rank_cost.Ins,
        usesPowder = !!item && rank === REBORN_PODWER_RANK_LEV && item === costs.GetRebornPowder(mainType);
    if (item && !usesPowder) return takePill(c, card, item);
    if (!mayLeave(c, card, rank)) return false;
    const { rank_exp, exp, item_type_req, item_num_req, money_req } = rankRow(card, rank)!,
        steps = cardAttr(card, CARD_ATTR.rankSteps);
    if (mainType === CARD_KIND.mercenary) return feed(c, card, item_type_req, Math.ceil((rank_exp - steps) / PET_UP_EXP));
    if (mainType === CARD_KIND.godMercenary) return feed(c, card, item_type_req, item_num_req);
    const full = rank_exp / exp,
        waits = costs.CanCTypeReborn(mainType) && slotOf(c, mainType).base === card.ID;
    // The head rank leaves a full rank only by its break.
    const breaks = mainType === CARD_KIND.headTitle;
    if (breaks && steps >= full) return false;
    if (steps < full) {
        const material: Amount[] = usesPowder
            ? [[item, 1]]
            : autoBuy
              ? withAutoBuy(c, item_type_req, item_num_req)
              : [[item_type_req, item_num_req]];
        if (!pay(c, [...material, [ITEM.money, usesPowder ? REBORN_POWER_RANK_MONEY : money_req]])) return false;
    }
    if (steps + (waits || breaks ? 0 : 1) >= full) setRank(c, card, rank + 1);
    else setCardAttr(c, card, CARD_ATTR.rankSteps, steps + 1);
    return true;
}

on(MsgML.CreateMerCardRankUpReq, (c, uid, _spare, autoBuy, item) =>
    c.send(
        MsgML,
        45,
        grow(c, uid, card => step(c, card, !!autoBuy, item)),
        uid,
        false,
    ),
);
on(MsgVX.AskGmUp, (c, uid, item, count) =>
    c.send(
        MsgVX,
        45,
        grow(c, uid, card => feed(c, card, item, count)),
        uid,
    ),
);
on(MsgVX.AskGmUpEx, (c, uid, ranks) =>
    c.send(
        MsgVX,
        46,
        grow(c, uid, card => buyRanks(c, card, ranks)),
        uid,
    ),
);
