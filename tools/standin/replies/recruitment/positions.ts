import {
    ANY_SUPER_ELEMENT,
    ATTR,
    CARD_KIND,
    COOP_SLOT_OFF,
    FORMATION_COOP_SJ_NUM,
    FORMATION_WAIT_CARD_NUM,
    GM_POS_SORT,
    HERO_POS,
    isSuperGmEle,
    MsgML,
    MsgVX2,
    PET_POS,
    positionOpenLevel,
    s_card,
    s_gm_pos_buff_new,
    s_team,
} from '#game';
import { on } from '../../game/answers';
import { sendPositions } from '../../game/cardRecords';
import { cardOf, giveCard, heroOf, placeCard, placedCards, positionsOf, powerSource, type Card, type Positions } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { isFightingAge, isPositionOpen } from '../../game/formations';
import { atLogin, beforeLogin, onAttr, ORDER } from '../../game/hooks';
import { attr, setAttr } from '../../game/role';
import { skillBonuses } from '../../game/skillBonuses';

const FIRST_PET = 3000054;

function openPositions(c: Connection): void {
    const old = attr(c, ATTR.openPositions),
        reached = [PET_POS, HERO_POS, ...GM_POS_SORT].filter(pos => positionOpenLevel(pos) <= attr(c, ATTR.level)),
        bits = reached.reduce((all, pos) => all | (1 << pos), old);
    if (bits !== old) setAttr(c, ATTR.openPositions, bits);
}

beforeLogin(c => {
    openPositions(c);
    if (positionsOf(c).battle[HERO_POS]) return;
    placeCard(c, heroOf(c), HERO_POS);
    placeCard(c, giveCard(c, FIRST_PET)!, PET_POS);
}, ORDER.cards);

atLogin(c => sendPositions(c, positionsOf(c)), ORDER.cards);

onAttr((c, id) => {
    if (id === ATTR.level) openPositions(c);
});

function buffElement(card: Card): number {
    const element = s_card.Ins.QueryEleType(card.TypeID);
    return isSuperGmEle(element) ? ANY_SUPER_ELEMENT : element;
}

// God mercenaries of one element strengthen each other.
powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.godMercenary) return null;
    const element = buffElement(card),
        alike = placedCards(c).filter(([, it]) => it.mainType === card.mainType && buffElement(it) === element),
        buff = s_gm_pos_buff_new.Ins.getItemByNum(element, alike.length);
    return alike.some(([, it]) => it === card) && buff && skillBonuses(card, buff.skills);
});

function mayStand(c: Connection, card: Card, pos: number, where: keyof Positions): boolean {
    const { mainType } = card,
        isPet = mainType === CARD_KIND.mercenary,
        isGod = mainType === CARD_KIND.godMercenary;
    if (!pos) return isPet || isGod;
    if (isPet && !isFightingAge(c, card)) return false;
    if (where === 'coop') return isGod && pos <= FORMATION_COOP_SJ_NUM && isPositionOpen(c, GM_POS_SORT[pos - 1]);
    if (where === 'waiting')
        return isPet && pos <= FORMATION_WAIT_CARD_NUM && attr(c, ATTR.level) >= s_team.Ins.GetMinLevByWaitPetPosNum(pos);
    return isPet ? pos === PET_POS : isGod && GM_POS_SORT.includes(pos) && isPositionOpen(c, pos);
}

/** The positions are sent also after a refusal: windows wait for them. */
function place(c: Connection, uid: number, pos: number, where: keyof Positions): boolean {
    const card = cardOf(c, uid),
        ok = !!card && mayStand(c, card, pos, where);
    if (ok) placeCard(c, card, pos, where);
    else sendPositions(c, positionsOf(c));
    return ok;
}

on(MsgML.CreatSET_CARDPOS, (c, pos, uid, waits) => c.send(MsgML, 49, place(c, uid, pos, waits ? 'waiting' : 'battle')));

on(MsgVX2.AskSetCoopGodMerPos, (c, slot, uid) => {
    // A card that an earlier request of the same save has moved to another slot stays there.
    const hasLeft = slot > COOP_SLOT_OFF && positionsOf(c).coop[slot - COOP_SLOT_OFF] !== uid;
    c.send(MsgVX2, 70, hasLeft || place(c, uid, slot > COOP_SLOT_OFF ? 0 : slot, 'coop'));
});
