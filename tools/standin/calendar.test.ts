import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { CUMULATIVE_ACT2RANK, ITEM } from '#game';
import { announce, claimStep, goalOf, runs } from './game/announcements';
import { did } from './game/deeds';
import { rankList } from './game/rankings';
import { setAttr } from './game/role';
import { inTurn, sinceMerge, sinceOpening, timesOfSeason, today, type Season } from './game/seasons';
import { weekItem } from './game/weeks';
import { StandIn } from './server';
import { addRole } from './testRoles';

const WEDNESDAY_NOON = Date.parse('2027-01-06T12:00:00+08:00');
const GOALS = 990001,
    BOUGHT = 990002,
    SPENDING = 10485;
const standIn = new StandIn({ time: () => WEDNESDAY_NOON, seed: 1 }),
    [r] = standIn.realms,
    { clock } = standIn.store;
after(() => standIn.close().catch(() => {}));

test('activities run on days since the opening or the merge, or take turns by the week', () => {
    const days = (season: Season) => season(r);
    assert.deepEqual([days(sinceOpening(1, 8)), days(sinceMerge(2, 7))], [[1, 8], undefined]);
    clock.merge(2);
    assert.deepEqual(days(sinceMerge(2, 7)), [clock.day - 1, clock.day + 4]);
    const turns = [0, 1, 2].map(turn => days(inTurn(turn, 3))!);
    assert.deepEqual(
        turns.map(([first, last]) => last - first),
        [6, 6, 6],
    );
    assert.equal(turns.filter(([first, last]) => first <= clock.day && clock.day <= last).length, 1);
    const [start, end] = timesOfSeason(r, today);
    assert.deepEqual([clock.now - start, end - clock.now], [12 * 3600, 12 * 3600]);
});

test('a goal counts its deeds, is claimed once, and begins anew with its season', () => {
    const c = addRole(standIn, 'goals');
    const steps = [1, 3].map(target => ({ target, award: [[ITEM.money, 10 * target]] as const }));
    announce(GOALS, { days: today, counts: 'recruited', steps });
    announce(BOUGHT, { counts: ['recharged', 7], steps: [{ target: 100, award: [] }] });
    did(c, 'recruited', 2);
    did(c, 'recharged', 500, 6);
    assert.deepEqual([goalOf(c, GOALS).count, goalOf(c, BOUGHT).count], [2, 0]);
    assert.deepEqual(
        [0, 0, 1, 9].map(step => claimStep(c, GOALS, step).length),
        [1, 0, 0, 0],
    );
    clock.advance(86400);
    assert.deepEqual([runs(c, GOALS), goalOf(c, GOALS)], [true, { season: clock.day, count: 0, taken: 0 }]);
});

test('diamonds that are spent after the settlement at 23:00 move the ranking no more, and count anew on the next day', () => {
    const c = addRole(standIn, 'spender'),
        rank = CUMULATIVE_ACT2RANK[SPENDING]!,
        values = () => rankList(r, rank).map(it => it.value);
    setAttr(c, ITEM.premiumMoney, 1000000);
    clock.advance(clock.midnight - clock.now - 3601);
    setAttr(c, ITEM.premiumMoney, 600000);
    clock.advance(1);
    const settled = values();
    clock.advance(1800);
    setAttr(c, ITEM.premiumMoney, 100000);
    assert.deepEqual([values(), goalOf(c, SPENDING).count], [settled, 400000]);
    clock.advance(1800);
    setAttr(c, ITEM.premiumMoney, 0);
    assert.equal(goalOf(c, SPENDING).count, 100000);
});

test('what has a ranking takes no more deeds once that has closed on Sunday', () => {
    const c = addRole(standIn, 'ranked'),
        done = () => weekItem(c, 21 + (clock.week % 4)).value;
    clock.advance(clock.midnight - clock.now + (7 - clock.weekday) * 86400 - 1201);
    did(c, 'recruited', 2);
    clock.advance(1);
    did(c, 'recruited', 3);
    assert.deepEqual([clock.weekday, done()], [7, 2]);
});
