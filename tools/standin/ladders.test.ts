import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { ATTR, RANK_TYPE } from '#game';
import { StandIn } from './server';
import { addRole, addVeteran } from './testRoles';
import type { Connection } from './game/Connection';
import { attackFromBelow, fightForPlace, ladderOf, ladderPlace, sendTargets, standingOf } from './game/ladders';
import { mailsOf } from './game/mail';
import { people } from './game/people';
import { playerOf } from './game/players';
import { attr, setAttr } from './game/role';
import { passServerTime } from './game/schedule';
import { warOf, weeklyPlaces } from './game/wars';

const ARENA = ladderOf(RANK_TYPE.arena)!;
let time = Date.parse('2027-01-06T08:00:00+08:00');
let standIn: StandIn;

before(() => {
    standIn = new StandIn({ time: () => time, seed: 1 });
});
after(() => standIn.close().catch(() => {}));

function addPlayer(name: string, power: number): Connection {
    const c = addVeteran(standIn, name);
    setAttr(c, ATTR.battlePower, power);
    return c;
}

test('places change hands only upwards, both players hear of it, and the day pays for them', () => {
    const [realm] = standIn.realms,
        [ash, bay] = [addPlayer('ash', 1e9), addPlayer('bay', 1e6)],
        place = (c: Connection) => ladderPlace(realm, ARENA, c.role.id);
    // The list runs in the order of the places, so index 9 holds place 10 and index 10 holds place
    // 11.
    const listed = people(1).filter(it => it.level >= ARENA.level),
        [tenth, below] = [listed[9], listed[10]];
    assert.ok(fightForPlace(realm, ARENA, playerOf(ash), tenth).isWon);
    assert.equal(place(ash), 10);
    const last = listed.at(-1)!;
    fightForPlace(realm, ARENA, playerOf(ash), last);
    assert.equal(place(ash), 10, 'a win over a lower player');
    assert.ok(ladderPlace(realm, ARENA, below.id) > 10);

    const before = place(bay);
    assert.ok(!fightForPlace(realm, ARENA, playerOf(bay), playerOf(ash)).isWon);
    assert.deepEqual([place(ash), place(bay)], [10, before]);
    assert.ok(fightForPlace(realm, ARENA, playerOf(ash), playerOf(bay)).isWon);
    // The newest entry stands first. Bay lost as defender, yet his change is 0, because ash
    // already stood above him.
    const [defence] = standingOf(bay, ARENA.type).log;
    assert.deepEqual([defence.szOtherUserName, defence.bIsAtker, defence.bWin, defence.i32PosChange], ['ash', false, false, 0]);

    attackFromBelow(ash, ARENA, playerOf(ash));
    assert.equal(standingOf(ash, ARENA.type).log[0].bIsAtker, false);

    sendTargets(ash, ARENA);
    const offered = standingOf(ash, ARENA.type).targets.map(it => it.place);
    // A higher number is a lower place: of five targets, one stands below ash, who is tenth.
    assert.deepEqual([offered.length, offered.filter(it => it > 10).length], [5, 1]);

    // The day has to turn between two passes, so one comes before the step of 86400000 ms and one
    // after it.
    passServerTime(realm);
    time += 86400000;
    passServerTime(realm);
    assert.ok(mailsOf(ash).some(it => it.title === '競技場獎勵'));
});

test('who enters a ladder moves those below him down, and they hear of it', () => {
    const [realm] = standIn.realms,
        glory = ladderOf(RANK_TYPE.glory)!,
        cay = addVeteran(standIn, 'cay'),
        before = attr(cay, glory.placeAttr!),
        dew = addRole(standIn, 'dew', { [ATTR.battlePower]: 1e9 }),
        above = people(1).find(it => ladderPlace(realm, glory, it.id) === 1)!;
    // The first of the ladder fights as a copy with power 1, so dew is sure to win. She takes
    // place 1 from outside, which moves cay from `before` to `before + 1`, both in the ladder and
    // in the attribute that his client reads.
    assert.ok(fightForPlace(realm, glory, playerOf(dew), { ...above, power: 1 }).isWon);
    assert.deepEqual([attr(cay, glory.placeAttr!), ladderPlace(realm, glory, cay.role.id)], [before + 1, before + 1]);
});

test('the weekly war pays whoever has fought for his place, and nobody else', () => {
    const [realm] = standIn.realms,
        [eli, fay] = ['eli', 'fay'].map(name => addVeteran(standIn, name)),
        isPaid = (c: Connection) => mailsOf(c).some(it => it.title === '巔峰戰獎勵');
    passServerTime(realm);
    // This is the Saturday before the payday; the reward falls due between this pass and the one
    // on Sunday evening.
    time = Date.parse('2027-01-30T12:00:00+08:00');
    passServerTime(realm);
    warOf(eli).hasDuelled = true;
    // Fay has a place as well, so she goes unpaid only because she has not fought.
    assert.ok(weeklyPlaces(realm, warOf(fay).group).includes(fay.role.id));
    time = Date.parse('2027-01-31T21:01:00+08:00');
    passServerTime(realm);
    assert.deepEqual([isPaid(eli), isPaid(fay)], [true, false]);
});
