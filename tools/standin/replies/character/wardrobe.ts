// Suits of looks, the head rank's break, head rings and faces. Looks are activated and worn like all cards (`replies/hero_cards`).
import {
    addAttrs,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    ITEM,
    MsgML2,
    s_card,
    s_rank_break_cost,
    SDK_LOOKFACE_ID,
    USER_CARD_ATTR,
    type AttrObj,
} from '#game';
import { s_suit_attr, s_suit_type } from '#late';
import { on } from '../../game/answers';
import { grow } from '../../game/cardRules';
import {
    cardAttr,
    cardOfType,
    giveCard,
    hasEnded,
    hasRank,
    powerChanged,
    powerSource,
    rankRow,
    setCardAttr,
    setKindField,
    slotOf,
    cardOf,
} from '../../game/cards';
import { beforeLogin, eachMinute, forVeteran } from '../../game/hooks';
import type { Connection } from '../../game/Connection';
import { grant, pay, type Amount } from '../../game/items';
import { attr, LOOK_JOB, setAttr } from '../../game/role';

/** The face of a role that wears none: it belongs to no card, so the job's own shows. */
const PLAIN_FACE = 1;
const VETERAN = { faces: [19000001, 19000002], looksToActivate: [9000002, 8000002, 22000002] };

powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.hero) return undefined;
    const attrs: AttrObj = {};
    for (const suit of s_suit_type.Ins.SuitIdArr) {
        const owned = s_suit_type.Ins.Query(suit)!.card_type_arr.filter(type => cardOfType(c, type)).length;
        for (const [id] of s_suit_attr.Ins.ActiveAddArr(suit)) {
            const tier = s_suit_attr.Ins.Query(id)!;
            if (owned >= tier.suit_num) addAttrs(attrs, tier.attObj);
        }
    }
    return attrs;
});

on(MsgML2.AskRankBreak, (c, uid) => {
    const ok = grow(c, uid, card => {
        const rank = cardAttr(card, CARD_ATTR.rank),
            row = rankRow(card, rank),
            cost = s_rank_break_cost.Ins.Query(card.TypeID, rank);
        if (!row || !cost || !hasRank(card, rank + 1) || row.exp * cardAttr(card, CARD_ATTR.rankSteps) < row.rank_exp) return false;
        if (!pay(c, [[cost.itemType, cost.itemNum]])) return false;
        setCardAttr(c, card, CARD_ATTR.rankSteps, 0);
        setCardAttr(c, card, CARD_ATTR.rank, rank + 1);
        return true;
    });
    c.send(MsgML2, 87, ok);
});

on(MsgML2.AskHeadRingOn, (c, uid) => {
    const ring = cardOf(c, uid),
        ok = ring?.mainType === CARD_KIND.headRing && !hasEnded(c, ring);
    if (ok) setKindField(c, CARD_KIND.headRing, USER_CARD_ATTR.EQUIPED_CARD, uid);
    c.send(MsgML2, 88, ok);
});

function takeOffEndedRing(c: Connection): void {
    const ring = cardOf(c, slotOf(c, CARD_KIND.headRing).worn);
    if (ring && hasEnded(c, ring)) setKindField(c, CARD_KIND.headRing, USER_CARD_ATTR.EQUIPED_CARD, 0);
}

// No message takes a card away, so an ended ring goes at the next login.
beforeLogin(c => {
    takeOffEndedRing(c);
    const kept = c.role.cards.filter(card => !hasEnded(c, card));
    if (kept.length === c.role.cards.length) return;
    c.role.cards = kept;
    powerChanged(c);
});
eachMinute(c => {
    takeOffEndedRing(c);
    if (c.role.cards.some(card => hasEnded(c, card) && cardAttr(card, CARD_ATTR.power))) powerChanged(c);
});

on(MsgML2.AskChangeFace, (c, asked) => {
    // The platform's picture is asked for as a whole look.
    const face = asked % LOOK_JOB,
        look = attr(c, ATTR.look),
        ok = !face || face === SDK_LOOKFACE_ID || cardOfType(c, face)?.mainType === CARD_KIND.face;
    if (ok) setAttr(c, ATTR.look, look - (look % LOOK_JOB) + (face || PLAIN_FACE));
    c.send(MsgML2, 86, ok);
});

forVeteran(c => {
    for (const face of VETERAN.faces) giveCard(c, face);
    const items = VETERAN.looksToActivate.map((look): Amount => [s_card.Ins.QueryActiveItem(look), 1]);
    grant(c, [...items, [ITEM.headRankItem, 500]], GAIN.silent);
});
