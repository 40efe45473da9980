// The role's formations beside the main one, which `cards.ts` keeps.
import {
    ACT_TYPE,
    ATTR,
    BitTest,
    CARD_KIND,
    GLORY_TEAM_POS_SORT,
    GloryFormation,
    GM_POS_SORT,
    HERO_POS,
    ITEM,
    MAX_BATTLE_POS,
    MsgVX,
    PET_BTL_POS_INFO,
    PET_POS,
    PET_POS_MAX_WAIT_NUM,
    s_card,
    s_team,
    SENDAI_OPEN_THREE_POS_FLOOR,
    SENDAI_OPEN_TWO_POS_FLOOR,
    TRUP_TYPE2FORM_TYPES,
    type TroopFormation,
} from '#game';
import { TRIAL_TEAMS } from '#late';
import { progressOf } from './battle/activities';
import { cardOf, heroOf, placedCards, type Card } from './cards';
import type { Connection } from './Connection';
import { pay } from './items';
import { Registry } from './Registry';
import { attr, setAttr } from './role';
import { roleState } from './state';

const LAST_FORMATION_TYPE = 25;
/** The four positions of these formations are open to all who may fight there. */
const GLORY_FORMATIONS = [1, 2, 3];
const formations = roleState('formations', () => ({}) as Record<number, TroopFormation>);

const troops = roleState('troops', () => ({}) as Record<number, { orders: number[]; hides: number[] }>);

/** For each formation of a troop its place in the order of the fights, and whether it is hidden. */
export const troopOf = (c: Connection, troop: number) => (troops(c)[troop] ??= { orders: [1, 2, 3], hides: [1, 0, 0] });

export const isFormationType = (type: number) => type >= 1 && type <= LAST_FORMATION_TYPE;
export const isPositionOpen = (c: Connection, pos: number) => !!BitTest(attr(c, ATTR.openPositions), pos);
/** Positions open one after the other, by the team's level or for premium money. */
export function openPositionEarly(c: Connection, pos: number): void {
    const [buyLevel, , , price] = PET_BTL_POS_INFO[pos]!,
        isNext = pos === GM_POS_SORT.find(it => !isPositionOpen(c, it));
    if (isNext && attr(c, ATTR.level) >= buyLevel && pay(c, [[ITEM.premiumMoney, price]]))
        setAttr(c, ATTR.openPositions, attr(c, ATTR.openPositions) | (1 << pos));
}
/** The formations of the same troop, or this one alone. */
export const sharingTypes = (type: number) => Object.values(TRUP_TYPE2FORM_TYPES).find(types => types!.includes(type)) ?? [type];

const emptyFormation = (c: Connection): TroopFormation => ({
    cards: Array.from({ length: MAX_BATTLE_POS }, (_, i) => (i + 1 === HERO_POS ? heroOf(c).ID : 0)),
    waitPets: Array<number>(PET_POS_MAX_WAIT_NUM).fill(0),
});

/** A copy, with uids by position from index 0. At first the hero stands alone, but the teams of a troop share the main formation's gods. */
export function formationOf(c: Connection, type: number): TroopFormation {
    const stored = formations(c)[type];
    if (stored) return structuredClone(stored);
    const formation = emptyFormation(c),
        teams = sharingTypes(type),
        team = teams.indexOf(type),
        count = TRIAL_TEAMS.includes(type) ? trialTeams(c) : teams.length;
    if (teams.length < 2 || teams.some(it => formations(c)[it])) return formation;
    const gods = placedCards(c).filter(([, card]) => card.mainType === CARD_KIND.godMercenary);
    gods.forEach(([pos, card], i) => {
        if (i % count === team) formation.cards[pos - 1] = card.ID;
    });
    return formation;
}

/** How many teams the role's floor of the god trial takes. */
export function trialTeams(c: Connection): number {
    const floor = progressOf(c, ACT_TYPE.godTrial)?.nPhase ?? 0;
    return 1 + Number(floor >= SENDAI_OPEN_TWO_POS_FLOOR) + Number(floor >= SENDAI_OPEN_THREE_POS_FLOOR);
}

/** @param reply that of the request which it answers */
export function sendFormation(c: Connection, type: number, reply: 1 | 73 = 1): void {
    const { cards, waitPets } = formationOf(c, type);
    c.send(MsgVX, reply, GloryFormation.of({ ftype: type, cardUarr: cards, waitPets }));
}

/** Changes a formation without telling its client, which asks for it. */
export function putFormation(c: Connection, type: number, formation: TroopFormation): void {
    formations(c)[type] = formation;
}

/** Each type of pet fights from a level of the role on. */
export const isFightingAge = (c: Connection, pet: Card) => attr(c, ATTR.level) >= s_card.Ins.Query(pet.TypeID)!.pet_battle_lev_req;

type FormationRule = (c: Connection, uid: number) => boolean;

const formationRules = new Registry<number, FormationRule>(type => `The formation type ${type} has two rules`);

/** Says, by formation type, whether a god may be placed there. Those who stand there already are not asked about. */
export function formationRule(type: number, mayCome: FormationRule): void {
    formationRules.set(type, mayCome);
}

function isSound(c: Connection, type: number, { cards, waitPets }: TroopFormation): boolean {
    const isPet = (uid: number) => {
        const card = cardOf(c, uid);
        return card?.mainType === CARD_KIND.mercenary && isFightingAge(c, card);
    };
    const { cards: old } = formationOf(c, type),
        mayCome = (uid: number) => old.includes(uid) || (formationRules.get(type)?.(c, uid) ?? true);
    const mayStand = (uid: number, pos: number) =>
        pos === HERO_POS ||
        (pos === PET_POS
            ? isPet(uid)
            : cardOf(c, uid)?.mainType === CARD_KIND.godMercenary &&
              mayCome(uid) &&
              (GLORY_FORMATIONS.includes(type) ? GLORY_TEAM_POS_SORT.includes(pos) : GM_POS_SORT.includes(pos) && isPositionOpen(c, pos)));
    const mayWait = (uid: number, pos: number) => isPet(uid) && attr(c, ATTR.level) >= s_team.Ins.GetMinLevByWaitPetPosNum(pos);
    return cards.every((uid, i) => !uid || mayStand(uid, i + 1)) && waitPets.every((uid, i) => !uid || mayWait(uid, i + 1));
}

/** Stores formations by type, all or none: each card must be on an open place of its kind, and only once in its troop. */
export function storeFormations(c: Connection, changed: Record<number, TroopFormation>): boolean {
    const types = Object.keys(changed).map(Number),
        hero = heroOf(c).ID;
    for (const type of types) changed[type].cards[HERO_POS - 1] = hero;
    const ok = types.every(type => {
        const troop = sharingTypes(type).map(it => changed[it] ?? formations(c)[it] ?? emptyFormation(c)),
            uids = troop.flatMap(it => [...it.cards, ...it.waitPets]).filter(uid => uid && uid !== hero);
        return isFormationType(type) && isSound(c, type, changed[type]) && new Set(uids).size === uids.length;
    });
    if (ok) Object.assign(formations(c), changed);
    return ok;
}

/**
 * The same, and sends them either way.
 * @param reply that of the request which they answer
 */
export function saveFormations(c: Connection, changed: Record<number, TroopFormation>, reply: 1 | 73 = 1): boolean {
    const ok = storeFormations(c, changed);
    for (const type of Object.keys(changed)) sendFormation(c, Number(type), reply);
    return ok;
}
