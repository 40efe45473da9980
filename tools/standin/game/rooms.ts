// The rooms in which up to three players fight a map together. What a feature's maps need stands in their `activityRule`, with `seats`.
import { HERO_SLOT, KEEP_OFF, KEEPS_TEAM, s_map, type s_map_item } from '#game';
import { CoopCall, CoopDetail, CoopMemInfo, CoopRoomInfo, hasTeamBuff, MsgML, ROOM_STATE } from '#late';
import { TEXT } from '#texts';
import { hasLevelFor, ruleOf } from './battle/activities';
import { aided } from './battle/aids';
import { offerAward, payUnseen } from './battle/awards';
import { countChallenge } from './battle/challenges';
import { wavesOn, type Fighter } from './battle/maker';
import { refuseMapBattle, sendMapBattle } from './battle/reports';
import { fightersOf, teamOfPlayer } from './battle/teams';
import { placedCards } from './cards';
import { body, type Connection } from './Connection';
import { giftOf, summed, type Amount } from './items';
import { findPeople, isPersonOnline, personOf, tiesOf, type Person } from './people';
import { findPlayer, playingOn, type Player } from './players';
import type { Realm } from './Realm';
import { refuse } from './refuse';
import { Registry } from './Registry';
import { keepsOff } from './role';
import { serverState } from './state';

export interface Room {
    id: number;
    map: number;
    /** Player ids, the captain's first. */
    members: number[];
    /** Until then others see it fighting. */
    fightsUntil: number;
    /** How often the captain has called for players. */
    calls?: number;
    /** Players whom the captain has removed: they don't come back by chance. */
    removed?: number[];
    /** How often a member still asks in vain for the next battle. */
    rests?: number;
    /** Players who still watch the last battle of a room that outlives it, as far as the captain waits for them. */
    watched?: { by: number[]; until: number };
}

/** What rooms on a map are like. Maps of `s_map` follow their `activityRule`. */
export interface RoomKind {
    seats: number;
    /** How many rooms of simulated captains wait there. */
    waiting: number;
    mayJoin(c: Connection, map: number): boolean;
    /** Whether a simulated player may sit with this one. */
    suits(r: Realm, person: Person, other: number): boolean;
    /** Whether the captain waits for a certain player, such as his spouse, who has a minute to come. */
    expects?(c: Connection): boolean;
    /** Whether the player is shown the room, and may join it. */
    sees?(c: Connection, room: Room): boolean;
    /** Players who fight at once, in place of a room that opens. */
    party?(c: Connection): Player[];
    /** All members of the room fight. False when it isn't possible now. */
    start(r: Realm, room: Room, members: Player[]): boolean;
    /** The room outlives its battle. */
    stays?: boolean;
}

const differences = new Registry<number, Partial<RoomKind>>(type => `The rooms of activity type ${type} are of two kinds`);
const others: ((map: number) => RoomKind | undefined)[] = [];

/** Says where the rooms of some activity types differ from the usual. */
export function roomKind(types: number[], kind: Partial<RoomKind>): void {
    for (const type of types) differences.set(type, kind);
}

/** Rooms on maps that aren't in `s_map`. */
export function otherRooms(find: (map: number) => RoomKind | undefined): void {
    others.push(find);
}

const FIGHT_SECONDS = 30;
/** How many calls, of a second each, simulated players leave to real ones. */
const CALLS_FOR_REAL = 10,
    CALLS_FOR_EXPECTED = 60;
/** Members ask every three seconds, but while they fight. */
const RESTS = 4;
/** Where the members' heroes stand, and the best companion of each. */
const HERO_SLOTS = [HERO_SLOT, HERO_SLOT - 1, HERO_SLOT + 1],
    COMPANION_SLOTS = [2, 1, 3];
const HERO_SHARE = 0.6;
/** Seconds that a captain waits at most for somebody who may have gone. */
const LONGEST_WATCH = 60;
/** What three different jobs multiply the team's power by. */
const TEAM_BONUS = 1.1;

const state = serverState('rooms', () => ({ lastId: 0, rooms: [] as Room[] }));

export const roomOf = (c: Connection): Room | undefined => state(c).rooms.find(it => !it.fightsUntil && it.members.includes(c.role.id));
export const isFull = (room: Room): boolean => room.members.length >= (roomKindOf(room.map)?.seats ?? 0);

const isFighting = (r: Realm, room: Room) => room.fightsUntil > r.now;
const realMembers = (r: Realm, room: Room) => playingOn(r).filter(c => room.members.includes(c.role.id));

// The usual rooms

const levelOf = (map: number) => s_map.Ins.Query(map)?.needlev ?? 1;

export function roomKindOf(id: number): RoomKind | undefined {
    const map = s_map.Ins.Query(id);
    if (!map) return others.map(find => find(id)).find(it => it);
    const { seats } = ruleOf(map);
    if (!seats) return undefined;
    return {
        seats,
        waiting: 2,
        mayJoin: c => hasLevelFor(c, map) && ruleOf(map).mayFight(c, map, 0),
        suits: (_r, person) => person.level >= map.needlev,
        start: (r, _room, members) => fightTogether(r, map, members),
        ...differences.get(map.activity_type),
    };
}

/**
 * Everybody who is real gets the report, and an award of his own.
 * @param absent who does something else meanwhile, and is told of the win by mail
 */
export function fightTogether(r: Realm, map: s_map_item, members: Player[], absent?: { ids: number[]; mail: string }): boolean {
    const rule = ruleOf(map),
        // The leader of the team comes first. Mates whom he brings along win also while they are away.
        playing = members.flatMap(({ id, role }) =>
            absent?.ids.includes(id) ? (role ?? []) : (playingOn(r).find(c => c.role.id === id) ?? []),
        );
    if (!playing.length) return false;
    const team = aided(playing[0], map, mixedTeam(map, members)),
        waves = wavesOn(r, map, team, rule.foes(playing[0], map, team)),
        { isWon, rounds, hp } = waves.at(-1)!,
        fallen = team.filter(it => !hp[it.slot]).length;
    for (const c of playing) {
        const mayWin = isWon && rule.mayFight(c, map, 0);
        countChallenge(c, map.activity_type);
        const award = mayWin && { gains: rule.gains(c, map, false, fallen), map: map.id, rounds, fallen, isFinal: true };
        if (!absent?.ids.includes(c.role.id)) sendMapBattle(c, map, waves, award ? offerAward(c, award) : 0);
        else if (award) payUnseen(c, award, absent.mail);
    }
    return true;
}

/** Three different jobs strengthen each other. */
function mixedTeam(map: s_map_item, members: Player[]): Fighter[] {
    const looks = [0, 1, 2].map(seat => members[seat]?.look ?? 0),
        bonus = KEEPS_TEAM.includes(map.activity_type) && hasTeamBuff(looks) ? TEAM_BONUS : 1;
    return teamOfRoom(members).map(it => ({ ...it, power: it.power * bonus }));
}

/** Each member's hero with the best of his companions, who have the power of his whole team. */
export function teamOfRoom(members: Player[]): Fighter[] {
    return members.flatMap((player, seat) => {
        const all = teamOfPlayer(player),
            hero = all.find(it => it.slot === HERO_SLOT)!,
            chosen = player.role ? fightersOf(player.role, placedCards(player.role, 'coop')) : [],
            companion = [...chosen, ...all.filter(it => it !== hero).sort((a, b) => b.power - a.power)][0];
        const power = all.reduce((sum, it) => sum + it.power, 0),
            alone = { ...hero, name: player.name, slot: HERO_SLOTS[seat], power };
        if (!companion) return [alone];
        return [
            { ...alone, power: power * HERO_SHARE },
            { ...companion, slot: COMPANION_SLOTS[seat], leader: HERO_SLOTS[seat], power: power * (1 - HERO_SHARE) },
        ];
    });
}

// What clients see

const seatOf = (r: Realm, id: number | undefined) => {
    const player = id && findPlayer(r, id);
    if (!player) return new CoopMemInfo();
    const { name, level, power, look, server, jobStage } = player;
    return CoopMemInfo.of({ name, lev: level, power: Math.round(power), lookface: look, gsID: server, uid: id, jobQuality: jobStage });
};

/** Tells a player which room he is in. */
export function sendRoom(c: Connection, room = roomOf(c)): void {
    const [seat1, seat2, seat3] = [0, 1, 2].map(seat => seatOf(c, room?.members[seat]));
    const detail = CoopDetail.of({
        id: room?.id ?? 0,
        seat1,
        seat2,
        seat3,
        idMap: room?.map ?? 0,
        isCaptain: room?.members[0] === c.role.id,
    });
    c.send(
        MsgML,
        190,
        body(w => detail.serialize(w)),
    );
}

const sendToMembers = (r: Realm, room: Room) => realMembers(r, room).forEach(c => sendRoom(c, room));

export function sendRooms(c: Connection, map: number): void {
    const kind = roomKindOf(map),
        hasLeft = (room: Room) => room.fightsUntil && room.members.includes(c.role.id),
        rooms = kind ? roomsOn(c, map).filter(room => isShownTo(c, room) && !hasLeft(room)) : [];
    const list = rooms.map(room =>
        CoopRoomInfo.of({
            id: room.id,
            idMap: map,
            captainName: findPlayer(c, room.members[0])?.name,
            curNum: room.members.length,
            seats: kind!.seats,
            state: isFighting(c, room) ? ROOM_STATE.fighting : ROOM_STATE.open,
        }),
    );
    c.send(MsgML, 185, map, list);
}

const isShownTo = (c: Connection, room: Room) => roomKindOf(room.map)?.sees?.(c, room) ?? true;

/** Tells everybody who may join, and wants invitations, that a captain looks for players. */
function callForPlayers(r: Realm, room: Room, kind = 0): void {
    const call = CoopCall.of({ id: room.id, captainName: findPlayer(r, room.members[0])?.name, idMap: room.map, kind }),
        isCalled = (c: Connection) => c.role.id === room.members[0] || !keepsOff(c, KEEP_OFF.teamInvitations);
    for (const c of playingOn(r).filter(it => isShownTo(it, room) && isCalled(it)))
        c.send(
            MsgML,
            191,
            body(w => call.serialize(w)),
        );
}

// Seats

/** Clears away the rooms and seats of players who have gone. The next member becomes captain. */
function clearRooms(r: Realm): void {
    const all = state(r);
    const isHere = (id: number) => !!personOf(id) || playingOn(r).some(c => c.role.id === id);
    for (const room of all.rooms) {
        if (isFighting(r, room) || room.members.every(isHere)) continue;
        room.members = room.members.filter(isHere);
        sendToMembers(r, room);
    }
    all.rooms = all.rooms.filter(it => it.members.length && (isFighting(r, it) || !it.fightsUntil));
}

/** The rooms of a map; simulated captains open new ones. */
export function roomsOn(r: Realm, map: number): Room[] {
    clearRooms(r);
    const all = state(r),
        kind = roomKindOf(map),
        rooms = all.rooms.filter(it => it.map === map),
        waiting = rooms.filter(it => personOf(it.members[0]) && !isFighting(r, it) && !isFull(it)).length;
    for (let n = waiting; kind && n < kind.waiting; n++) {
        const captain = mateFor(r, map, 0);
        if (!captain) break;
        rooms.push(openRoom(r, map, captain.id));
        const mate = n === 0 && kind.seats > 2 && mateFor(r, map, captain.id);
        if (mate) rooms.at(-1)!.members.push(mate.id);
    }
    return rooms;
}

function openRoom(r: Realm, map: number, captain: number): Room {
    const all = state(r),
        room: Room = { id: ++all.lastId, map, members: [captain], fightsUntil: 0 };
    all.rooms.push(room);
    return room;
}

/** A simulated player who has time. @param other whom he would sit with, 0 for nobody */
function mateFor(r: Realm, map: number, other: number, removed: readonly number[] = []): Person | undefined {
    const kind = roomKindOf(map)!,
        busy = [...state(r).rooms.flatMap(it => it.members), ...removed],
        level = Math.max(levelOf(map), findPlayer(r, other)?.level ?? 0);
    return findPeople(r, { level, except: busy }).find(it => isPersonOnline(r, it) && kind.suits(r, it, other));
}

/** Opens a room for a player, who leaves the one that he sits in. */
export function createRoom(c: Connection, map: number): boolean {
    const kind = roomKindOf(map);
    if (!kind?.mayJoin(c, map)) return false;
    leaveRoom(c);
    if (kind.party) return kind.start(c, { id: 0, map, members: [c.role.id], fightsUntil: 0 }, kind.party(c));
    sendToMembers(c, openRoom(c, map, c.role.id));
    return true;
}

export function joinRoom(c: Connection, room: Room | undefined): boolean {
    if (!room || room.members.includes(c.role.id) || isFighting(c, room) || isFull(room)) return false;
    const kind = roomKindOf(room.map);
    if (!kind?.mayJoin(c, room.map) || !isShownTo(c, room)) return false;
    leaveRoom(c);
    room.members.push(c.role.id);
    sendToMembers(c, room);
    return true;
}

export const findRoom = (r: Realm, id: number): Room | undefined => state(r).rooms.find(it => it.id === id);

/** A player gives up his seat, or the captain takes it from him. The next becomes captain. */
export function leaveRoom(c: Connection, id = c.role.id, room = roomOf(c)): void {
    if (!room) return;
    const gone = realMembers(c, room).find(it => it.role.id === id);
    room.members = room.members.filter(it => it !== id);
    if (gone) sendRoom(gone);
    if (!room.members.some(it => !personOf(it)) && gone) state(c).rooms = state(c).rooms.filter(it => it !== room);
    sendToMembers(c, room);
}

/** The captain looks for players: one comes by each time, but real ones go first. */
export function callMember(c: Connection): void {
    clearRooms(c);
    const room = roomOf(c);
    if (!room || room.members[0] !== c.role.id || isFull(room)) return;
    const calls = (room.calls = (room.calls ?? 0) + 1),
        callsForReal = roomKindOf(room.map)?.expects?.(c) ? CALLS_FOR_EXPECTED : CALLS_FOR_REAL;
    if (calls === 1) callForPlayers(c, room);
    if (playingOn(c).length === 1 || calls > callsForReal) addMate(c, room);
    else sendRoom(c, room);
}

function addMate(r: Realm, room: Room): void {
    const mate = mateFor(r, room.map, room.members[0], room.removed);
    if (mate) room.members.push(mate.id);
    sendToMembers(r, room);
}

/** Another player in the room still watches its last battle. */
const isWatched = (c: Connection, { watched, members }: Room) =>
    !!watched && c.now < watched.until && watched.by.some(id => id !== c.role.id && members.includes(id));

/** A member waits, so he has seen the last battle. A simulated captain starts as soon as the room is full, but after a battle he leaves time to go. */
export function waitInRoom(c: Connection): void {
    clearRooms(c);
    const room = roomOf(c);
    if (room?.watched) room.watched.by = room.watched.by.filter(id => id !== c.role.id);
    if (!room || !personOf(room.members[0])) return sendRoom(c, room);
    if (!roomKindOf(room.map)?.mayJoin(c, room.map)) return leaveRoom(c);
    if (!isFull(room)) return addMate(c, room);
    if (isWatched(c, room)) return sendRoom(c, room);
    if (!room.rests && startRoom(c, room)) return;
    if (room.rests) room.rests--;
    sendRoom(c, room);
}

function startRoom(r: Realm, room: Room): boolean {
    const kind = roomKindOf(room.map)!,
        members = room.members.flatMap(id => findPlayer(r, id) ?? []);
    if (!kind.start(r, room, members)) return false;
    if (kind.stays) {
        room.rests = RESTS;
        room.watched = { by: realMembers(r, room).map(it => it.role.id), until: r.now + LONGEST_WATCH };
        return true;
    }
    room.fightsUntil = r.now + FIGHT_SECONDS;
    for (const c of realMembers(r, room)) sendRoom(c);
    return true;
}

/** The captain starts. */
export function startOwnRoom(c: Connection): void {
    const room = roomOf(c);
    if (room && isWatched(c, room)) refuse(c, TEXT.teamMateStillFights);
    else if (room?.members[0] === c.role.id && startRoom(c, room)) return;
    refuseMapBattle(c, room?.map ?? 0);
    // After a lost connection the client may know a room that is gone.
    sendRoom(c, room);
}

/** Moves a room that outlives its battles to another map. */
export function moveRoom(r: Realm, room: Room, map: number): void {
    room.map = map;
    sendToMembers(r, room);
}

/** What a win in a team copy brings. The list of its drops stands below the first win's award, so that brings both. */
export const copyGains = (map: s_map_item, isFirst: boolean): Amount[] =>
    isFirst ? summed([...giftOf(map.boss_show_gift), ...giftOf(map.boss_gift)]) : giftOf(map.boss_gift);

export const isGuildMate = (r: Realm, a: number, b: number): boolean => !!tiesOf(r, a).guild && tiesOf(r, a).guild === tiesOf(r, b).guild;
