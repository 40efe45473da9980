// The ladders on which players fight for places: who stands where, whom one may challenge, and what a fight changes.
import {
    ARENA_OPEN_LEV,
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    EventInfo,
    GLORY_TEAM_POS_SORT,
    GM_PK_OPEN_LEV,
    HERO_SLOT,
    PK_TARGETS,
    RANK_TYPE,
    s_card,
} from '#game';
import { MsgCard2, PKTarget } from '#late';
import { makeBattle, type Battle, type Fighter } from './battle/maker';
import { teamOfPlayer } from './battle/teams';
import { cardAttr, cardOf } from './cards';
import type { Connection } from './Connection';
import { formationOf } from './formations';
import { contestant, people, personOf } from './people';
import { findPlayer, roleOf, userInfo, type Player } from './players';
import { newSeed } from './random';
import { ranking } from './rankings';
import type { Realm } from './Realm';
import { setAttr } from './role';
import { roleState, serverState } from './state';

export interface Ladder {
    type: number;
    /** Level from which on one may fight. */
    level: number;
    /** The formation that fights, from the first glory ladder on; 0 is the main one. */
    formation: number;
    /** Tells a player his place. */
    placeAttr?: number;
}

export const LADDERS: readonly Ladder[] = [
    { type: RANK_TYPE.arena, level: ARENA_OPEN_LEV, formation: 0 },
    ...[ATTR.gloryRankA, ATTR.gloryRankB, ATTR.gloryRankC].map((placeAttr, i) => ({
        type: RANK_TYPE.glory + i,
        level: GM_PK_OPEN_LEV[i + 1]!,
        formation: i + 1,
        placeAttr,
    })),
];

/** Targets stand further apart the lower the player is: a tenth of his place. */
const SPREAD = 10;
/** The least step between two targets, so that there are others to offer. */
const LEAST_STEP = 2;
const LOG_LENGTH = 20;
/** The part of a simulated player's power that his god mercenaries have. */
const GODS_SHARE = 0.4;
const MAX_VALUE = 1e6;

/** Ids by place, of each ladder. */
const places = serverState('ladders', () => ({}) as Record<number, number[]>);

export const ladderOf = (type: number): Ladder | undefined => LADDERS.find(it => it.type === type);

function placesOf(r: Realm, { type, level }: Ladder): number[] {
    return (places(r)[type] ??= people(r.serverId)
        .filter(it => it.level >= level)
        .map(it => it.id));
}

/** From 1; 0 for none. */
export const ladderPlace = (r: Realm, ladder: Ladder, id: number): number => placesOf(r, ladder).indexOf(id) + 1;

interface Standing {
    /** The players whom this one may fight, and where they stood then. */
    targets: { id: number; place: number }[];
    /** The latest first. */
    log: Omit<EventInfo, 'parse' | 'serialize'>[];
    /** From 1; 0 for none. */
    best: number;
    fights: number;
}

const standings = roleState('ladders', () => ({}) as Record<number, Standing>);

export const standingOf = (c: Connection, type: number): Standing => (standings(c)[type] ??= { targets: [], log: [], best: 0, fights: 0 });

// Teams

const kindOf = (fighter: Fighter) => s_card.Ins.Query(fighter.card)?.mainType;

/** On the glory ladders the hero fights beside god mercenaries alone, who have positions of their own. */
function ladderTeam(player: Player, { formation, level }: Ladder): Fighter[] {
    const team = teamOfPlayer(contestant(player, level), formation);
    if (!formation) return team;
    return withBuff(player.role ? team : onGloryPositions(team));
}

/** What god mercenaries are good for: attack, defence, healing. */
const CLASSES = [1, 2, 3];
const BUFF = 1.05;

/** Four god mercenaries of all classes strengthen the team. */
function withBuff(team: Fighter[]): Fighter[] {
    const classes = team.filter(it => kindOf(it) === CARD_KIND.godMercenary).map(it => s_card.Ins.getPositionById(it.card)),
        hasBuff = classes.length === GLORY_TEAM_POS_SORT.length && CLASSES.every(it => classes.includes(it));
    return hasBuff ? team.map(it => ({ ...it, power: it.power * BUFF })) : team;
}

function onGloryPositions(team: Fighter[]): Fighter[] {
    const gods = team.filter(it => kindOf(it) === CARD_KIND.godMercenary).slice(0, GLORY_TEAM_POS_SORT.length);
    return [...team.filter(it => it.slot === HERO_SLOT), ...gods.map((it, i) => ({ ...it, slot: GLORY_TEAM_POS_SORT[i] - 1 }))];
}

/** What a ladder shows as a player's power: on the glory ladders that of his god mercenaries. */
function ladderPower(player: Player, { formation, level }: Ladder): number {
    const { role, power } = contestant(player, level);
    if (!formation) return power;
    if (!role) return Math.round(power * GODS_SHARE);
    const cards = formationOf(role, formation).cards.flatMap(uid => cardOf(role, uid) ?? []);
    return cards.reduce((sum, card) => (card.mainType === CARD_KIND.godMercenary ? sum + cardAttr(card, CARD_ATTR.power) : sum), 0);
}

for (const ladder of LADDERS)
    ranking(ladder.type, (player, r) => (ladderPlace(r, ladder, player.id) ? MAX_VALUE - ladderPlace(r, ladder, player.id) : 0), {
        entry: ({ player }) => ({ i64BattlePower: ladderPower(player, ladder) }),
    });

// Targets

/** Four players above him, and one below, by place from 0. A player without a place meets the last. */
function targetPlaces(c: Connection, ladder: Ladder): number[] {
    const total = placesOf(c, ladder).length,
        own = ladderPlace(c, ladder, c.role.id) - 1,
        at = own < 0 ? total : own,
        step = Math.max(LEAST_STEP, own < 0 ? 0 : Math.floor(at / SPREAD)),
        chosen = new Set<number>();
    const add = (place: number) => place >= 0 && place < total && place !== own && chosen.size < PK_TARGETS && chosen.add(place);
    for (let i = 1; i < PK_TARGETS; i++) add(at - i * step + Math.floor(c.random() * step));
    add(at + 1 + Math.floor(c.random() * step));
    for (let distance = 1; distance < total && chosen.size < PK_TARGETS; distance++) {
        add(at + distance);
        add(at - distance);
    }
    return [...chosen].sort((a, b) => a - b);
}

/** Offers other targets. */
export function sendTargets(c: Connection, ladder: Ladder): void {
    const list = placesOf(c, ladder),
        offered = targetPlaces(c, ladder).map(place => ({ id: list[place], place: place + 1 }));
    standingOf(c, ladder.type).targets = offered;
    const records = offered.flatMap(({ id, place }) => {
        const player = findPlayer(c, id);
        if (!player) return [];
        return PKTarget.of({ n32Position: place, player: userInfo(c, player, { nBattlePower: ladderPower(player, ladder) }) });
    });
    c.send(MsgCard2, 197, ladder.type, records);
}

// Fights

/** The place on a glory ladder is an attribute; that in the arena is asked for. */
function tellPlace(r: Realm, ladder: Ladder, id: number): void {
    const role = ladder.placeAttr && !personOf(id) && roleOf(r, id);
    if (role) setAttr(role, ladder.placeAttr!, ladderPlace(r, ladder, id));
}

/** The winner takes the loser's place if that is the better one. A winner without a place moves all below it down. */
function settle(r: Realm, ladder: Ladder, winner: number, loser: number): void {
    const list = placesOf(r, ladder),
        from = list.indexOf(winner),
        to = list.indexOf(loser);
    if (from < 0) {
        list.splice(to, 0, winner);
        for (const id of list.slice(to + 1)) if (id !== loser) tellPlace(r, ladder, id);
    } else if (to >= 0 && to < from) [list[from], list[to]] = [loser, winner];
}

/** What a real player is told of a fight: his new place, and a line in his log. */
function tell(r: Realm, ladder: Ladder, id: number, foe: Player, entry: { bIsAtker: boolean; bWin: boolean; before: number }): void {
    const role = roleOf(r, id);
    if (!role) return;
    const place = ladderPlace(r, ladder, id),
        standing = standingOf(role, ladder.type),
        { before, ...more } = entry,
        // A player without a place stood behind the last.
        from = before || placesOf(r, ladder).length;
    if (place && (!standing.best || place < standing.best)) standing.best = place;
    standing.log.unshift({
        ...new EventInfo(),
        ...more,
        idUser: id,
        idEnemy: foe.id,
        szOtherUserName: foe.name,
        i32PosChange: place ? Math.abs(from - place) : 0,
        i32LeftSecs: r.now,
    });
    standing.log.splice(LOG_LENGTH);
    tellPlace(r, ladder, id);
}

/** Two players fight, and their places follow. */
export function fightForPlace(r: Realm, ladder: Ladder, attacker: Player, defender: Player): Battle {
    const battle = makeBattle(ladderTeam(attacker, ladder), ladderTeam(defender, ladder), newSeed(r)),
        before = [attacker, defender].map(it => ladderPlace(r, ladder, it.id));
    if (battle.isWon) settle(r, ladder, attacker.id, defender.id);
    tell(r, ladder, attacker.id, defender, { bIsAtker: true, bWin: battle.isWon, before: before[0] });
    tell(r, ladder, defender.id, attacker, { bIsAtker: false, bWin: !battle.isWon, before: before[1] });
    return battle;
}

/** Somebody who stands a little lower attacks the player. */
export function attackFromBelow(c: Connection, ladder: Ladder, player: Player): void {
    const own = ladderPlace(c, ladder, player.id),
        rival =
            own &&
            placesOf(c, ladder)
                .slice(own)
                .find(id => personOf(id));
    if (rival) fightForPlace(c, ladder, personOf(rival)!, player);
}
