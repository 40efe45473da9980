// Activation, soul levels, sub-stars, star levels, wearing and rebirth, for all kinds of cards.
import {
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    GM_UP_COST_ITEM1,
    GM_UP_EXP1,
    GOD_MER_SUB_LEV,
    ITEM,
    litSubStars,
    maxSoulLevel,
    MsgML,
    MsgVX,
    MsgVX2,
    PET_UP_EXP,
    s_card,
    s_card_rebirth,
    s_card_soul_cost,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_god_mer_star,
    s_item_type,
    s_rank_cost,
    USER_CARD_ATTR,
} from '#game';
import { on } from '../../game/answers';
import { grow, rulesOf, withAutoBuy } from '../../game/cardRules';
import {
    cardAttr,
    cardOfType,
    firstAttrs,
    giveCard,
    hasEnded,
    infoOf,
    kindSlots,
    setCardAttr,
    setKindField,
    setSoulLevel,
    settlePower,
    type Card,
} from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { grant, pay, type Amount } from '../../game/items';

const isGod = (card: Card) => card.mainType === CARD_KIND.godMercenary;
const isPet = (card: Card) => card.mainType === CARD_KIND.mercenary;

function activate(c: Connection, typeId: number): boolean {
    const type = s_card.Ins.Query(typeId),
        had = cardOfType(c, typeId);
    if (!type) return false;
    const { mainType, activate_item, activate_num } = type,
        own = rulesOf(mainType).activationCost,
        lasts = mainType === CARD_KIND.headRing && s_item_type.Ins.Query(activate_item)?.valid_time;
    if (had && !lasts) return false;
    // The item that activates the card runs out as well.
    if (lasts && !c.role.items.some(item => item.type === activate_item && item.time + lasts > c.now)) return false;
    const cost: Amount[] | null = own ? own(c, typeId) : activate_item ? [[activate_item, activate_num || 1]] : null;
    if (!cost || !pay(c, cost)) return false;
    const card = giveCard(c, typeId)!;
    // A ring that still runs goes on for longer.
    if (lasts) setCardAttr(c, card, CARD_ATTR.timeLimit, Math.max(c.now, cardAttr(card, CARD_ATTR.timeLimit)) + lasts);
    settlePower(c);
    return true;
}

on(MsgML.CreateMerCardActivateReq, (c, typeId) => c.send(MsgML, 47, activate(c, typeId)));

/** What the next soul level costs; null while the card isn't ready for it. */
function soulCost(card: Card): Amount[] | null {
    const info = infoOf(card),
        { mainType, TypeID, rank, soulLevel } = info;
    if (soulLevel >= maxSoulLevel(card)) return null;
    if (isGod(card)) {
        // Two ways lead to the next soul level: ten sub-stars at its rank, or the star level that the row asks for.
        const row = s_card_soul_cost_new.Ins.QueryBySoul(TypeID, soulLevel);
        if (!row) return null;
        const bySubStars = litSubStars(info) === GOD_MER_SUB_LEV && rank >= row.rankLev;
        return bySubStars || cardAttr(card, CARD_ATTR.starLevel) >= row.maxStar ? [[row.costItem, row.costNum]] : null;
    }
    const row = s_card_soul_cost.Ins.Query(mainType, soulLevel, s_card.Ins.QuerySubType(TypeID)),
        chip = s_card.Ins.GetBreakCostType(TypeID);
    if (!row || !chip || rank < row.rank) return null;
    return [
        [chip, row.card_chip],
        [ITEM.money, row.money],
    ];
}

on(MsgML.CreateMerCardSoulRankUpReq, (c, uid) => {
    let newSkill = 0;
    const ok = grow(c, uid, card => {
        const cost = soulCost(card);
        if (!cost || !pay(c, cost)) return false;
        setSoulLevel(c, card, cardAttr(card, CARD_ATTR.soulLevel) + 1);
        newSkill = rulesOf(card.mainType).onSoulLevel?.(c, card) || 0;
        return true;
    });
    c.send(MsgML, 46, ok, uid, newSkill);
});

function lightSubStar(c: Connection, card: Card, autoBuy: boolean): boolean {
    const info = infoOf(card),
        next = cardAttr(card, CARD_ATTR.godStar) + 1,
        row = s_god_mer_star.Ins.Query(card.TypeID, next);
    if (!row || info.rank < row.rank_lev || litSubStars(info) === GOD_MER_SUB_LEV) return false;
    if (!pay(c, autoBuy ? withAutoBuy(c, row.item_type, row.item_num) : [[row.item_type, row.item_num]])) return false;
    setCardAttr(c, card, CARD_ATTR.godStar, next);
    return true;
}

on(MsgVX.AskGMStarUp, (c, uid, count, autoBuy) => {
    const ok = grow(c, uid, card => {
        let lit = 0;
        while (lit < count && lightSubStar(c, card, autoBuy)) lit++;
        return lit > 0;
    });
    c.send(MsgVX, 47, ok);
});

on(MsgVX2.SJStarUpReq, (c, kind, uid) => {
    const ok = grow(c, uid, card => {
        const star = cardAttr(card, CARD_ATTR.starLevel),
            row = s_card_star_cost.Ins.QueryByStar(card.TypeID, star);
        if (card.mainType !== kind || !row || s_card_star_cost.Ins.isMaxLev(card.TypeID, star) || !pay(c, [[row.costItem, row.costNum]]))
            return false;
        setCardAttr(c, card, CARD_ATTR.starLevel, star + 1);
        return true;
    });
    c.send(MsgVX2, 45, ok);
});

/** A player who takes a look off wears the card that carries its kind, if there is one. */
on(MsgML.CreateEquipCardTypeReq, (c, uid, putsOn, kind) => {
    const ok = grow(c, uid, card => {
        const slot = kindSlots(c)[kind];
        if (!slot || card.mainType !== kind || (putsOn && hasEnded(c, card))) return false;
        if (putsOn || slot.worn === uid) setKindField(c, kind, USER_CARD_ATTR.EQUIPED_CARD, putsOn ? uid : slot.base);
        return true;
    });
    c.send(MsgML, 48, ok);
});

/** What a card's ranks and soul levels have cost. */
function spentOn(card: Card): Amount[] {
    const { mainType, TypeID, rank, soulLevel } = infoOf(card),
        exp = cardAttr(card, CARD_ATTR.rankSteps) + (s_rank_cost.Ins.getReBirthCost(mainType, rank) ?? 0);
    const chips = isGod(card)
        ? s_card_soul_cost_new.Ins.getRebirthCost(TypeID, soulLevel)
        : s_card_soul_cost.Ins.getRebirthCost(mainType, soulLevel, s_card.Ins.QuerySubType(TypeID));
    return [
        isGod(card) ? [GM_UP_COST_ITEM1, Math.ceil(exp / GM_UP_EXP1)] : [ITEM.petRankItem, Math.floor(exp / PET_UP_EXP)],
        [s_card.Ins.GetBreakCostType(TypeID), chips],
    ];
}

/** Learned skills and the star level stay. Only a pet can keep its level. */
function rebirth(c: Connection, card: Card, keepsLevel: boolean): boolean {
    const price = s_card_rebirth.Ins.QueryBycardType(card.TypeID);
    if (!price || (keepsLevel && !isPet(card)) || !pay(c, [[price.costType, price.costNum]])) return false;
    const returned = [...(keepsLevel ? [] : spentOn(card)), ...(rulesOf(card.mainType).onRebirth?.(c, card, keepsLevel) ?? [])];
    if (!keepsLevel) {
        const first = firstAttrs(card.TypeID);
        setSoulLevel(c, card, first[CARD_ATTR.soulLevel]);
        for (const id of [CARD_ATTR.rankSteps, CARD_ATTR.rank]) setCardAttr(c, card, id, first[id] ?? 0);
    }
    if (returned.some(([, count]) => count)) grant(c, returned, GAIN.awardWindow);
    return true;
}

on(MsgVX2.CardRebirthReq, (c, uid, keepsLevel) =>
    c.send(
        MsgVX2,
        46,
        grow(c, uid, card => rebirth(c, card, !!keepsLevel)),
    ),
);
