// The role's cards: who owns what, where it stands and what it is worth. Nothing writes a card or a power past this file.
import {
    addAttrs,
    ATTR,
    CARD_ATTR,
    CARD_BATTLE_ATTRS,
    CARD_KIND,
    CARD_SCORE,
    CARD_SKILL_BOX_BUY_TYPE,
    CardInfo,
    cardPower,
    EXT_SKILL_NUM_MAX,
    GetEffectIdByAttr2,
    GOD_MER_SUB_LEV,
    growthAttrs,
    MsgCardInfo,
    pointsOf,
    s_card,
    s_card_score,
    s_rank_cost,
    s_rank_cost_attr,
    s_skill,
    s_skill_box_buy,
    s_skill_item,
    skillScore,
    starLevelAttrs,
    talentBoxes,
    USER_CARD_ATTR,
    type AttrObj,
} from '#game';
import type { Card } from '../store';
import { sendCardAttr, sendCards, sendGain, sendKindField, sendPositions } from './cardRecords';
import type { Connection } from './Connection';
import { hook } from './hooks';
import { attr, setAttr, UIDS_PER_ROLE } from './role';
import { roleState } from './state';

export type { Card };

/** The role has a new card. */
export const onCardGained = hook<[card: Card]>();
/** One attribute of a card has changed; not told of those that `recalc` derives. */
export const onCardAttr = hook<[card: Card, id: number, value: number, old: number]>();
/** A card was placed or taken off. */
export const onPositions = hook();

// Cards

export function cardOf(c: Connection, uid: number): Card | undefined {
    return c.role.cards.find(card => card.ID === uid);
}

/** The id of the role that owns a card. */
export const ownerOf = (uid: number) => Math.floor(uid / UIDS_PER_ROLE);

export function cardOfType(c: Connection, typeId: number): Card | undefined {
    return c.role.cards.find(card => card.TypeID === typeId);
}

export function cardsOfKind(c: Connection, kind: number): Card[] {
    return c.role.cards.filter(card => card.mainType === kind);
}

export function heroOf(c: Connection): Card {
    return cardsOfKind(c, CARD_KIND.hero)[0];
}

/** The player's own name for a card, or that of its type. */
export function cardName({ name, TypeID }: Card): string {
    return name || s_card.Ins.QueryName(TypeID);
}

/** A card's attribute; 0 when it was never set. */
export function cardAttr(card: Card, id: number): number {
    return card[id] ?? 0;
}

/** A look that the role had for a time. The client keeps it until the next login, but it gives nothing any more. */
export function hasEnded(c: Connection, card: Card): boolean {
    return (card[CARD_ATTR.timeLimit] || Infinity) <= c.now;
}

/** A copy of the card as the client's tables and rules take it. */
export function infoOf(card: Card): CardInfo {
    const info = new CardInfo(card.ID, card.TypeID, card.mainType);
    for (const id in card) if (Number(id)) info.SetAttr(Number(id), card[id]);
    return info;
}

/** The attributes that a card of a type begins with. */
export function firstAttrs(typeId: number): Record<number, number> {
    const template = s_card.Ins.GetCardInfo(typeId),
        attrs: Record<number, number> = {};
    if (!template) return attrs;
    for (let id: number = CARD_ATTR.mainSkill; id <= CARD_ATTR.godSkill; id++) if (template.GetAttr(id)) attrs[id] = template.GetAttr(id);
    attrs[CARD_ATTR.rank] = template.rank || 1;
    attrs[CARD_ATTR.soulLevel] = template.soulLevel;
    if (template.mainType === CARD_KIND.mercenary)
        Object.assign(attrs, { [CARD_ATTR.element1Type]: s_card.Ins.QueryEleType(typeId), [CARD_ATTR.element1Value]: 1 });
    // Sub-stars are counted from soul level 0.
    if (template.mainType === CARD_KIND.godMercenary) attrs[CARD_ATTR.godStar] = template.soulLevel * GOD_MER_SUB_LEV;
    return attrs;
}

/** Gives the role a card of a type, or answers the one that it has. Nothing for a type without a row. */
export function giveCard(c: Connection, typeId: number): Card | undefined {
    const owned = cardOfType(c, typeId),
        mainType = s_card.Ins.getHeroType(typeId);
    if (owned || !mainType) return owned;
    const { id, cards } = c.role;
    const card: Card = { ID: Math.max(id * UIDS_PER_ROLE, ...cards.map(it => it.ID)) + 1, TypeID: typeId, mainType, ...firstAttrs(typeId) };
    cards.push(card);
    Object.assign(card, derive(c, card).values);
    sendGain(c, card);
    sendCards(c, [card]);
    openBoxes(c, card);
    powerChanged(c);
    onCardGained.run(c, card);
    return card;
}

/** Changes one of a card's attributes and tells the client. `CARD_ATTR.typeId` changes its type. */
export function setCardAttr(c: Connection, card: Card, id: number, value: number): void {
    const old = id === CARD_ATTR.typeId ? card.TypeID : cardAttr(card, id);
    if (value === old) return;
    if (id === CARD_ATTR.typeId) card.TypeID = value;
    else card[id] = value;
    sendCardAttr(c, card, id, value);
    powerChanged(c);
    if (id === CARD_ATTR.rank) {
        openBoxes(c, card);
        if (slotOf(c, card.mainType).base === card.ID) sendKindField(c, card.mainType, USER_CARD_ATTR.EQUIPED_RANK, value);
    }
    onCardAttr.run(c, card, id, value, old);
}

/** A god mercenary's skill boxes open with its rank, and stay open. */
function openBoxes(c: Connection, card: Card): void {
    if (card.mainType !== CARD_KIND.godMercenary) return;
    const byRank =
            s_skill_box_buy.Ins.QueryMaxUnlockBox(card.mainType, card[CARD_ATTR.rank] + 1, CARD_SKILL_BOX_BUY_TYPE.TALENT_SKILL) ?? 0,
        open = Math.min(byRank, talentBoxes(card.TypeID));
    if (open > cardAttr(card, CARD_ATTR.talentSlots)) setCardAttr(c, card, CARD_ATTR.talentSlots, open);
}

/** The cost row of a card's rank: its own, or that of its kind. */
export function rankRow({ mainType, TypeID }: Card, rank: number) {
    const costs = s_rank_cost.Ins;
    return costs.Query(mainType, rank, costs.Query(mainType, 1, TypeID) ? TypeID : 0);
}

/** The tables know that rank of the card. */
export function hasRank(card: Card, rank: number): boolean {
    return !!rankRow(card, rank) && !!s_rank_cost_attr.Ins.Query(card.mainType, card.TypeID, rank);
}

/** The nearest rank below that the tables know. */
export function knownRank(card: Card, wanted: number): number {
    let rank = wanted;
    while (rank > 1 && !hasRank(card, rank)) rank--;
    return rank;
}

/** Puts a card at a rank for nothing, as far as the tables go, with the soul level that it takes to get there. */
export function liftCard(c: Connection, card: Card, wanted: number): void {
    const rank = knownRank(card, wanted);
    const soul = Math.max(cardAttr(card, CARD_ATTR.soulLevel), rankRow(card, rank - 1)?.soul_lev_req ?? 0);
    setSoulLevel(c, card, soul);
    setCardAttr(c, card, CARD_ATTR.rankSteps, 0);
    setCardAttr(c, card, CARD_ATTR.rank, rank);
}

/** A soul level brings the sub-stars that lead to it, and none is lost with it. A pet's main and god skill have a level for each. */
export function setSoulLevel(c: Connection, card: Card, soul: number): void {
    if (card.mainType === CARD_KIND.godMercenary)
        setCardAttr(c, card, CARD_ATTR.godStar, Math.max(cardAttr(card, CARD_ATTR.godStar), soul * GOD_MER_SUB_LEV));
    for (const id of card.mainType === CARD_KIND.mercenary ? [CARD_ATTR.mainSkill, CARD_ATTR.godSkill] : []) {
        const skill = s_skill_item.GetInitSkill(cardAttr(card, id)) + soul;
        if (card[id] && s_skill.Ins.Query(skill)) setCardAttr(c, card, id, skill);
    }
    setCardAttr(c, card, CARD_ATTR.soulLevel, soul);
}

// What the role has of a kind as a whole

export interface KindSlot {
    /** Uids of the card that carries the kind's rank, and of the one that is worn. */
    base: number;
    worn: number;
    bead: number;
    /** Equipment types in the slots 1 to 4, from index 0. */
    equips: number[];
}

export const kindSlots = roleState('cardKinds', () => ({}) as Record<number, KindSlot>);

/** To be read only; `setKindField` changes it. */
export function slotOf(c: Connection, kind: number): Readonly<KindSlot> {
    return kindSlots(c)[kind] ?? { base: 0, worn: 0, bead: 0, equips: [] };
}

/** The card that carries a kind's rank. */
export function baseCardOf(c: Connection, kind: number): Card | undefined {
    return cardOf(c, slotOf(c, kind).base);
}

/** @param field one of `USER_CARD_ATTR` */
export function setKindField(c: Connection, kind: number, field: number, value: number): void {
    const slot = (kindSlots(c)[kind] ??= { ...slotOf(c, kind) });
    if (field === USER_CARD_ATTR.INIT_CARD) slot.base = value;
    else if (field === USER_CARD_ATTR.EQUIPED_CARD) slot.worn = value;
    else if (field === USER_CARD_ATTR.SOUL_BEAD) slot.bead = value;
    else slot.equips[field - USER_CARD_ATTR.CARD_EQUIP1] = value;
    sendKindField(c, kind, field, value);
    if (kind === CARD_KIND.headRing && field === USER_CARD_ATTR.EQUIPED_CARD) c.send(MsgCardInfo, 10, value);
    powerChanged(c);
}

// Positions

/** Uids by position. */
export type Positions = Record<'battle' | 'waiting' | 'coop', Record<number, number>>;

export const positionsOf = roleState<Positions>('positions', () => ({ battle: {}, waiting: {}, coop: {} }));

/** The cards on the positions of one sort, each with its position. */
export function placedCards(c: Connection, where: keyof Positions = 'battle'): [pos: number, card: Card][] {
    return Object.entries(positionsOf(c)[where]).map(([pos, uid]) => [Number(pos), cardOf(c, uid)!]);
}

/** Moves a card to a position, unchecked, and whoever stood there rests; 0 takes it off. Nobody both fights and waits. */
export function placeCard(c: Connection, card: Card, pos: number, where: keyof Positions = 'battle'): void {
    const all = positionsOf(c);
    for (const places of pos && where !== 'coop' ? [all.battle, all.waiting] : [all[where]])
        for (const at in places) if (places[at] === card.ID) delete places[at];
    if (pos) all[where][pos] = card.ID;
    sendPositions(c, all);
    powerChanged(c);
    onPositions.run(c);
}

// Power

type Given = AttrObj | null | undefined | false;

const changed = new WeakSet<Connection>();

/**
 * Adds something that gives cards attributes: `powerSource((c, card) => card.mainType === CARD_KIND.hero && wornAttrs(c))`.
 * What looks, totems and the like have goes to the hero by itself. Call `powerChanged` when the answer changes.
 */
export const powerSource = hook<[card: Card], Given>();

/** Adds a share of what a card has from all power sources, and of what the looks lend to the hero. */
export const powerShare = hook<[card: Card, attrs: AttrObj], Given>();

/** Has the power worked out anew at the end of the request. */
export function powerChanged(c: Connection): void {
    changed.add(c);
}

const fights = ({ mainType }: Card) =>
    mainType === CARD_KIND.hero || mainType === CARD_KIND.mercenary || mainType === CARD_KIND.godMercenary;

/** A card's score by what it is given for (`CARD_SCORE`). */
export function scoresOf(card: Card): Record<number, number> {
    const info = infoOf(card),
        points = (type: number, value: number) => s_card_score.Ins.QueryGmItem(type, value)?.score_point ?? 0,
        ofRace = skillScore(info.skillsIn(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX));
    return {
        [CARD_SCORE.skill]: info.GetDftSkillPoint() + info.GetSkillTalentPoint() - info.GetAmuletPoint() + ofRace,
        [CARD_SCORE.amulet]: info.GetAmuletPoint(),
        [CARD_SCORE.quality]: s_card.Ins.QueryQua(card.TypeID) * 100,
        [CARD_SCORE.level]: info.rank * 2,
        [CARD_SCORE.godStar]: card.mainType === CARD_KIND.godMercenary ? points(CARD_SCORE.godStar, info.soulLevel) : 0,
        [CARD_SCORE.equip]: points(CARD_SCORE.equip, cardAttr(card, CARD_ATTR.soulEquipLevel)),
        [CARD_SCORE.petStar]: card.mainType === CARD_KIND.mercenary ? points(CARD_SCORE.petStar, cardAttr(card, CARD_ATTR.starLevel)) : 0,
    };
}

/** A card's attributes from all sources, and the values that follow from them. `lent` is what other cards give to it. */
function derive(c: Connection, card: Card, lent = { attrs: {} as AttrObj, power: 0 }) {
    const info = infoOf(card),
        attrs = growthAttrs(info);
    for (const given of powerSource.run(c, card)) addAttrs(attrs, given || undefined);
    const all = addAttrs({ ...attrs }, lent.attrs);
    for (const given of powerShare.run(c, card, all)) addAttrs(attrs, given || undefined);
    const values: Record<number, number> = { [CARD_ATTR.power]: cardPower(info, attrs) + lent.power };
    addAttrs(addAttrs(attrs, starLevelAttrs(info)), lent.attrs);
    if (fights(card)) {
        for (const id of CARD_BATTLE_ATTRS) if (GetEffectIdByAttr2(id)) values[id] = Math.floor(pointsOf(attrs[GetEffectIdByAttr2(id)]));
        values[CARD_ATTR.speed] ||= s_card.Ins.Query(card.TypeID)?.init_spe ?? 0;
        if (card.mainType !== CARD_KIND.hero) values[CARD_ATTR.score] = Object.values(scoresOf(card)).reduce((sum, it) => sum + it);
    }
    return { attrs, values };
}

const plainPowers: Record<string, number> = {};

/** The power of a card of a rank that nothing else strengthens. */
export function plainPower(typeId: number, rank: number): number {
    const work = () => {
        const card = { ID: 0, TypeID: typeId, mainType: s_card.Ins.Query(typeId)!.mainType },
            info = infoOf({ ...card, [CARD_ATTR.rank]: knownRank(card, rank) });
        return cardPower(info, growthAttrs(info));
    };
    return (plainPowers[`${typeId} ${rank}`] ??= work());
}

/** Works out every card's power, score and battle attributes and the team's power, sends what differs and ends the batch. */
export function recalc(c: Connection): void {
    const hero = heroOf(c),
        forHero = { attrs: {} as AttrObj, power: 0 };
    for (const card of [...c.role.cards.filter(it => it !== hero), hero]) {
        const { attrs, values } = derive(c, card, card === hero ? forHero : undefined);
        if (hasEnded(c, card)) values[CARD_ATTR.power] = 0;
        else if (!fights(card)) {
            addAttrs(forHero.attrs, attrs);
            forHero.power += values[CARD_ATTR.power];
        }
        for (const id in values) if (values[id] !== cardAttr(card, +id)) sendCardAttr(c, card, +id, (card[id] = values[id]));
    }
    changed.delete(c);
    const team = [...placedCards(c), ...placedCards(c, 'waiting')].reduce((sum, [, card]) => sum + cardAttr(card, CARD_ATTR.power), 0);
    if (team !== attr(c, ATTR.battlePower)) setAttr(c, ATTR.battlePower, team);
    c.send(MsgCardInfo, 7);
}

/** Brings the power up to date if anything has changed; for an answer that must find it so. */
export function settlePower(c: Connection): void {
    if (changed.has(c)) recalc(c);
}
