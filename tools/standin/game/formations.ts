// The role's formations beside the main one, which `cards.ts` keeps.
import {
    ATTR,
    BitTest,
    CARD_KIND,
    GloryFormation,
    GM_POS_SORT,
    HERO_POS,
    MAX_BATTLE_POS,
    MsgVX,
    PET_POS,
    PET_POS_MAX_WAIT_NUM,
    s_team,
    TRUP_TYPE2FORM_TYPES,
    type TroopFormation,
} from '#game';
import { cardOf, heroOf } from './cards';
import type { Connection } from './Connection';
import { attr } from './role';
import { roleState } from './state';

const LAST_FORMATION_TYPE = 25;
const formations = roleState('formations', () => ({}) as Record<number, TroopFormation>);

const troops = roleState('troops', () => ({}) as Record<number, { orders: number[]; hides: number[] }>);

/** For each formation of a troop its place in the order of the fights, and whether it is hidden. */
export const troopOf = (c: Connection, troop: number) => (troops(c)[troop] ??= { orders: [1, 2, 3], hides: [0, 0, 0] });

export const isFormationType = (type: number) => type >= 1 && type <= LAST_FORMATION_TYPE;
export const isPositionOpen = (c: Connection, pos: number) => !!BitTest(attr(c, ATTR.openPositions), pos);
/** The formations of the same troop, or this one alone. */
export const sharingTypes = (type: number) => Object.values(TRUP_TYPE2FORM_TYPES).find(types => types!.includes(type)) ?? [type];

/** A copy, with uids by position from index 0. At first the hero stands alone. */
export function formationOf(c: Connection, type: number): TroopFormation {
    const stored = formations(c)[type];
    if (stored) return structuredClone(stored);
    const cards = Array.from({ length: MAX_BATTLE_POS }, (_, i) => (i + 1 === HERO_POS ? heroOf(c).ID : 0));
    return { cards, waitPets: Array<number>(PET_POS_MAX_WAIT_NUM).fill(0) };
}

export function sendFormation(c: Connection, type: number): void {
    const { cards, waitPets } = formationOf(c, type);
    c.send(MsgVX, 1, GloryFormation.of({ ftype: type, cardUarr: cards, waitPets }));
}

function isSound(c: Connection, { cards, waitPets }: TroopFormation): boolean {
    const is = (uid: number, kind: number) => cardOf(c, uid)?.mainType === kind;
    const mayStand = (uid: number, pos: number) =>
        pos === HERO_POS ||
        (pos === PET_POS
            ? is(uid, CARD_KIND.mercenary)
            : is(uid, CARD_KIND.godMercenary) && GM_POS_SORT.includes(pos) && isPositionOpen(c, pos));
    const mayWait = (uid: number, pos: number) =>
        is(uid, CARD_KIND.mercenary) && attr(c, ATTR.level) >= s_team.Ins.GetMinLevByWaitPetPosNum(pos);
    return cards.every((uid, i) => !uid || mayStand(uid, i + 1)) && waitPets.every((uid, i) => !uid || mayWait(uid, i + 1));
}

/** Stores formations by type, all or none: each card must be on an open place of its kind, and only once in its troop. Sends them either way. */
export function saveFormations(c: Connection, changed: Record<number, TroopFormation>): boolean {
    const types = Object.keys(changed).map(Number),
        hero = heroOf(c).ID;
    for (const type of types) changed[type].cards[HERO_POS - 1] = hero;
    const ok = types.every(type => {
        const troop = sharingTypes(type).map(it => changed[it] ?? formationOf(c, it)),
            uids = troop.flatMap(it => [...it.cards, ...it.waitPets]).filter(uid => uid && uid !== hero);
        return isFormationType(type) && isSound(c, changed[type]) && new Set(uids).size === uids.length;
    });
    if (ok) Object.assign(formations(c), changed);
    for (const type of types) sendFormation(c, type);
    return ok;
}
