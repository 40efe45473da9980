import {
    CARD_ATTR,
    FORMATION_COOP_SJ_NUM,
    GAIN,
    GM_POS_SORT,
    GM_UP_COST_ITEM2,
    RANKED_LOOK_KINDS,
    ITEM,
    PET_POS,
    s_card,
    s_card_rebirth,
} from '#game';
import { baseCardOf, giveCard, liftCard, placeCard, rankRow } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { forVeteran, ORDER } from '../../game/hooks';
import { grant } from '../../game/items';

/** The veteran's god mercenaries and pets with their ranks, the strongest first. */
const GOD_MERCENARIES: [type: number, rank: number][] = [
    [24000001, 245],
    [24000002, 185],
    [24000003, 165],
    [24000005, 105],
    [24000008, 85],
    [24000004, 55],
    [24100001, 25],
    [24100002, 5],
    [24100003, 1],
];
const PETS: [type: number, rank: number][] = [
    [3000065, 205],
    [3000062, 165],
    [3000059, 85],
    [3000054, 45],
    [3000057, 25],
    [3000050, 5],
    [3300000, 1],
];
/** How many of the god mercenaries stand in the formation, which leaves positions to fill. */
const PLACED = 5;
const LOOK_RANK = 8;
/** Cards of which the veteran holds only the activation items. */
const TO_ACTIVATE = [24000006, 24100004, 3000061];

function lifted(c: Connection, cards: [type: number, rank: number][]) {
    return cards.flatMap(([type, rank]) => {
        const card = giveCard(c, type);
        if (card) liftCard(c, card, rank);
        return card ?? [];
    });
}

forVeteran(c => {
    const gods = lifted(c, GOD_MERCENARIES),
        pets = lifted(c, PETS);
    gods.slice(0, PLACED).forEach((card, i) => placeCard(c, card, GM_POS_SORT[i]));
    gods.slice(0, FORMATION_COOP_SJ_NUM - 1).forEach((card, i) => placeCard(c, card, i + 1, 'coop'));
    placeCard(c, pets[0], PET_POS);
    placeCard(c, pets[1], 1, 'waiting');
    for (const kind of RANKED_LOOK_KINDS) {
        const base = baseCardOf(c, kind);
        if (base) liftCard(c, base, LOOK_RANK);
        // All looks but the last, which is left to activate.
        for (const [look] of s_card.Ins.QuerySkinItem(kind).slice(0, -1)) giveCard(c, look);
    }
}, ORDER.cards);

/** What it takes to go on with every card. */
forVeteran(c => {
    const cards = s_card.Ins,
        lastLooks = RANKED_LOOK_KINDS.flatMap(kind => cards.QuerySkinItem(kind).at(-1)?.[0] ?? []);
    const stock = new Map<number, number>([
        [GM_UP_COST_ITEM2, 500],
        [ITEM.godStarStone, 500],
    ]);
    for (const card of c.role.cards) {
        stock.set(rankRow(card, card[CARD_ATTR.rank])?.item_type_req ?? 0, cards.IsSkin(card.TypeID) ? 10 : 2000);
        stock.set(cards.QueryPiece(card.TypeID), 300);
        stock.set(s_card_rebirth.Ins.QueryBycardType(card.TypeID)?.costType ?? 0, 20);
    }
    for (const type of [...TO_ACTIVATE, ...lastLooks]) stock.set(cards.QueryActiveItem(type), cards.Query(type)?.activate_num || 1);
    grant(c, [...stock], GAIN.silent);
});
