// The cards that every role has, what a login tells of them, and when their power is worked out.
import { row, u32 } from '#core';
import {
    ATTR,
    AwardItemInfo,
    CARD_ATTR,
    CARD_KIND,
    CARD_TYPE_EQUIP_MAX,
    GAIN,
    RANKED_LOOK_KINDS,
    MsgCardInfo,
    MsgML,
    s_card,
    TOTEM_CARD_ID,
    USER_CARD_ATTR,
} from '#game';
import { command } from '../../game/answers';
import { sendCards } from '../../game/cardRecords';
import {
    baseCardOf,
    cardAttr,
    cardOfType,
    cardsOfKind,
    firstAttrs,
    onCardAttr,
    onCardGained,
    onPositions,
    placedCards,
    giveCard,
    kindSlots,
    liftCard,
    powerChanged,
    powerSource,
    recalc,
    setKindField,
    settlePower,
    slotOf,
    type Card,
} from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { afterRequest, atLogin, beforeLogin, eachMinute, forVeteran, onAttr, ORDER } from '../../game/hooks';
import { did } from '../../game/deeds';
import { CHIPS_FOR_A_CARD } from '../../game/draws';
import { grant, onCardGranted } from '../../game/items';
import { attr } from '../../game/role';

/** Kinds that a card carries from the start, and those of which a role may have none. */
const CARRIED = [...RANKED_LOOK_KINDS, CARD_KIND.headTitle, CARD_KIND.bone];
const WORN_ONLY = [CARD_KIND.title, CARD_KIND.dress, CARD_KIND.face, CARD_KIND.headRing];
/** The title and the dress that everybody owns, though nobody wears them at first. */
const DEFAULT_LOOKS: Record<number, number> = { [CARD_KIND.title]: 8000001, [CARD_KIND.dress]: 9000001 };

/** What each level adds to the attributes that the hero is born with. */
const GROWTH_PER_LEVEL = 0.1;

/** A look shows once the role's level has opened its kind. */
function wearOpenedLooks(c: Connection): void {
    for (const kind of RANKED_LOOK_KINDS) {
        const { base, worn } = slotOf(c, kind);
        if (base && !worn && attr(c, ATTR.level) >= s_card.Ins.GetActivateLev(kind))
            setKindField(c, kind, USER_CARD_ATTR.EQUIPED_CARD, base);
    }
}

beforeLogin(c => {
    for (const card of c.role.cards) Object.assign(card, { ...firstAttrs(card.TypeID), ...card });
    for (const kind of CARRIED) {
        const base = baseCardOf(c, kind) ?? giveCard(c, s_card.Ins.QuerySkinSelf(kind)?.id ?? 0);
        if (base) setKindField(c, kind, USER_CARD_ATTR.INIT_CARD, base.ID);
    }
    for (const kind of WORN_ONLY) setKindField(c, kind, USER_CARD_ATTR.INIT_CARD, giveCard(c, DEFAULT_LOOKS[kind] ?? 0)?.ID ?? 0);
    for (const totem of Object.values(TOTEM_CARD_ID)) giveCard(c, totem!);
    wearOpenedLooks(c);
}, ORDER.cards);

atLogin(c => {
    sendCards(c, c.role.cards);
    const slots = Object.entries(kindSlots(c));
    const list = body(w => {
        w.pushUint8(slots.length);
        for (const [kind, { base, worn, bead, equips }] of slots) {
            w.pushUint32(+kind);
            w.pushInt64(base);
            w.pushInt64(worn);
            w.pushInt32(baseCardOf(c, +kind)?.[CARD_ATTR.rank] ?? 0);
            w.pushInt64(bead);
            row(CARD_TYPE_EQUIP_MAX, u32).write(w, equips);
        }
    });
    c.send(MsgCardInfo, 8, list);
    c.send(MsgCardInfo, 10, slotOf(c, CARD_KIND.headRing).worn);
}, ORDER.cards);

powerSource((c, card) => {
    const type = card.mainType === CARD_KIND.hero && s_card.Ins.Query(card.TypeID);
    if (!type) return undefined;
    const grown = (value: number) => Math.floor(value * (1 + (attr(c, ATTR.level) - 1) * GROWTH_PER_LEVEL));
    const { init_hp, init_phyatt, init_phydef, init_hit, init_dod, init_cri, init_cridef, init_spe } = type;
    return {
        1: grown(init_hp),
        2: grown(init_phyatt),
        3: grown(init_phydef),
        6: init_hit,
        7: init_dod,
        8: init_cri,
        9: init_cridef,
        10: init_spe,
    };
});

onAttr((c, id) => {
    if (id !== ATTR.level) return;
    wearOpenedLooks(c);
    powerChanged(c);
});

onCardGranted((c, type) => {
    if (!cardOfType(c, type)) return void giveCard(c, type);
    // The client shows the card, and then the chips that it has turned into.
    const { piece = 0, activate_item = 0 } = s_card.Ins.Query(type) ?? {};
    if (!piece) return;
    c.send(MsgML, 67, AwardItemInfo.of({ itemType: piece, itemNum: CHIPS_FOR_A_CARD, extraType: activate_item, extraNum: 1 }));
    grant(c, [[piece, CHIPS_FOR_A_CARD]], GAIN.silent);
});

// The ring comes with a wedding.
onCardGained((c, card) => {
    if (card.mainType === CARD_KIND.ring) setKindField(c, CARD_KIND.ring, USER_CARD_ATTR.INIT_CARD, card.ID);
});
forVeteran(c => void giveCard(c, s_card.Ins.QuerySkinSelf(CARD_KIND.ring)?.id ?? 0));

function didRank(c: Connection, card: Card): void {
    if (!s_card.Ins.IsSkin(card.TypeID)) did(c, 'cardRank', cardAttr(card, CARD_ATTR.rank), card.mainType);
}

onCardGained((c, card) => {
    const { TypeID, mainType } = card;
    did(c, 'cardGained', TypeID);
    did(c, 'cardsOwned', cardsOfKind(c, mainType).length, mainType);
    didRank(c, card);
});

onCardAttr((c, card, id) => {
    if (id === CARD_ATTR.rank) didRank(c, card);
});

onPositions(c => {
    for (const kind of [CARD_KIND.mercenary, CARD_KIND.godMercenary])
        did(c, 'cardsPlaced', placedCards(c).filter(([, card]) => card.mainType === kind).length, kind);
});

beforeLogin(recalc, ORDER.last);
forVeteran(recalc, ORDER.last);
afterRequest(settlePower, ORDER.last);
eachMinute(settlePower, ORDER.last);

command('card <type> [rank]', (c, type, rank = 0) => {
    const card = giveCard(c, type);
    if (card && rank > 0) liftCard(c, card, Math.min(rank, 1000));
});
