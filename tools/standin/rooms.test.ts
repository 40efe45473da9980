import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ACT_TYPE, ATTR, AutoBattleMgr, s_map } from '#game';
import { MissionTeamMgr, MsgML } from '#late';
import { TEXT } from '#texts';
import { answers } from './game/answers';
import { ruleOf } from './game/battle/activities';
import { makeWaves } from './game/battle/maker';
import type { Connection } from './game/Connection';
import { findPeople, tiesOf } from './game/people';
import { attr } from './game/role';
import {
    callMember,
    createRoom,
    isFull,
    joinRoom,
    leaveRoom,
    roomKindOf,
    roomOf,
    roomsOn,
    startOwnRoom,
    teamOfRoom,
    waitInRoom,
} from './game/rooms';
import { StandIn } from './server';
import { addVeteran } from './testRoles';

const TEAM_MAP = 1100001;
const time = Date.parse('2027-01-06T08:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

function addPlayer(name: string): Connection {
    const c = addVeteran(standIn, name);
    standIn.connections.add(c);
    return c;
}

test('players share rooms; the next becomes captain, and an empty room goes', t => {
    const [ash, bay] = ['ash', 'bay'].map(addPlayer);
    assert.equal(createRoom(ash, TEAM_MAP), true);
    const room = roomOf(ash)!;
    assert.equal(joinRoom(bay, room), true);
    assert.equal(joinRoom(bay, room), false);
    // On a slow line the player may ask for the room into which the automatic join has just brought him.
    const sent = t.mock.method(bay, 'send').mock;
    answers.get(`${MsgML.createJoinCoop.type}/${MsgML.createJoinCoop.op}`)!.act(bay, room.id as never);
    assert.deepEqual(
        sent.calls.map(it => it.arguments[1]),
        [190],
        'His room, and no refusal',
    );
    leaveRoom(ash);
    assert.deepEqual([room.members, roomOf(ash)], [[bay.role.id], undefined]);
    callMember(ash);
    assert.equal(room.members.length, 1);
    for (let n = 0; n < 20 && !isFull(room); n++) callMember(bay);
    assert.equal(joinRoom(ash, room), false);
    // If the captain has closed the game, the next member becomes captain.
    leaveRoom(bay, room.members[1]);
    joinRoom(ash, room);
    standIn.connections.delete(bay);
    waitInRoom(ash);
    assert.equal(room.members.includes(bay.role.id), false);
    leaveRoom(ash);
    assert.ok(!roomsOn(ash, TEAM_MAP).includes(room));
    assert.equal(roomsOn(ash, TEAM_MAP).length, 2);
});

test('whom the captain has removed stays away', () => {
    const cat = addPlayer('cat');
    createRoom(cat, TEAM_MAP);
    const room = roomOf(cat)!;
    for (let n = 0; n < 20 && !isFull(room); n++) callMember(cat);
    const [, removed] = room.members;
    answers.get(`${MsgML.createCoopDelMem.type}/${MsgML.createCoopDelMem.op}`)!.act(cat, 1 as never);
    for (let n = 0; n < 20 && !isFull(room); n++) callMember(cat);
    assert.deepEqual([isFull(room), room.members.includes(removed)], [true, false]);
    leaveRoom(cat);
});

test('a spouse who is there has a minute to come before strangers do', () => {
    const [owl, pug] = ['owl', 'pug'].map(addPlayer),
        id = (c: Connection) => c.role.id;
    createRoom(owl, s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.marriageCopy));
    const room = roomOf(owl)!;
    [tiesOf(owl, id(owl)).spouse, tiesOf(owl, id(pug)).spouse] = [id(pug), id(owl)];
    for (let n = 0; n < 60; n++) callMember(owl);
    assert.equal(isFull(room), false);
    callMember(owl);
    assert.equal(isFull(room), true);
    leaveRoom(owl);
});

test('in a room that goes on, the captain waits until the others have seen the battle', () => {
    const [dog, eel] = ['dog', 'eel'].map(addPlayer);
    createRoom(dog, s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.festivalCopy));
    joinRoom(eel, roomOf(dog));
    const isRefused = (): boolean => {
        const sent: unknown[] = [];
        dog.send = (...message) => void sent.push(message.at(-1));
        startOwnRoom(dog);
        return sent.includes(TEXT.teamMateStillFights);
    };
    assert.deepEqual([isRefused(), isRefused()], [false, true]);
    waitInRoom(eel);
    assert.equal(isRefused(), false);
    leaveRoom(eel);
    assert.equal(isRefused(), false);
    leaveRoom(dog);
    // So does a simulated captain.
    const room = roomsOn(dog, s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.festivalCopy))[1];
    for (const c of [dog, eel]) joinRoom(c, room);
    waitInRoom(dog);
    const { rests } = room;
    for (let n = 0; n < 6; n++) waitInRoom(dog);
    assert.ok(rests && room.rests === rests);
    for (const c of [dog, eel]) leaveRoom(c);
});

test('three players of the level win each team copy', () => {
    for (const type of [ACT_TYPE.teamCopy, ACT_TYPE.seniorTeamCopy, ACT_TYPE.festivalCopy, ACT_TYPE.eliteCopy]) {
        const ash = [...standIn.connections][0];
        for (const [id] of s_map.Ins.GetMapArr(type)) {
            const map = s_map.Ins.Query(id)!;
            if (map.needlev > attr(ash, ATTR.level)) continue;
            const team = teamOfRoom(findPeople(ash, { level: map.needlev + 4 }, 3));
            assert.ok(makeWaves(team, ruleOf(map).foes(ash, map, team), 1, map.max_round).at(-1)!.isWon, map.name);
        }
    }
});

test('the lost fight of any room that begins by itself closes by itself', () => {
    const rooms = MissionTeamMgr.Ins,
        types = Object.values(ACT_TYPE).filter(type => {
            const map = s_map.Ins.GetCopyMapIdFirst(type);
            return type === ACT_TYPE.guildBattle || (map && roomKindOf(map));
        }),
        unknown = () => types.filter(type => !AutoBattleMgr.Ins.isFighting(type));
    assert.deepEqual(unknown(), types);
    rooms.SetAutoLogT(true);
    // The guide's fight comes only once.
    assert.deepEqual(unknown(), [ACT_TYPE.guideTeam]);
    rooms.StopTickForTmp();
});
