/*
 * Checks what a won fight does to a mine's claim, yield, mails and points, in the first realm of a
 * server whose clock the tests move. Before each test the first claim found is aged to 200
 * minutes, and the helpers read that claim when called. The realm itself isn't reset, so a claim
 * that one test ends is gone for the next.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, test } from 'node:test';
import { MINE_MINING_MAX_MINUTE } from '#game';
import { MINE_ACT_TYPE, s_mine_battle } from '#late';
import { deliveries } from './game/mail';
import { claimOf, claimOn, claimsOf, isBlockaded, minedMinutes, scoreOf, settleFight, takeMine, type Claim } from './game/mines';
import { people } from './game/people';
import type { Realm } from './game/Realm';
import { passServerTime } from './game/schedule';
import { StandIn } from './server';

const NOON = Date.parse('2027-01-06T12:00:00+08:00');
/**
 * The server reads this through its `time` function, so assigning to it moves the clock. It counts
 * milliseconds, while `since` and `r.now` count seconds.
 */
let now = NOON,
    standIn: StandIn,
    r: Realm,
    claim: Claim;

before(() => (standIn = new StandIn({ time: () => now, seed: 1 })));
after(() => standIn.close().catch(() => {}));
beforeEach(() => {
    r = standIn.realms[0];
    claim = claimsOf(r)[0];
    claim.since = r.now - 200 * 60;
});

const [best] = people(1);
const win = (act: number) => settleFight(r, best, claim.mine, act, true);
const perMinute = () => s_mine_battle.Ins.Query(claim.mine)!.item_num;
const lastMail = () => deliveries(r).at(-1)!;

test('a robber takes an hour, at the limit too', () => {
    assert.equal(win(MINE_ACT_TYPE.rob), 60 * perMinute());
    assert.equal(minedMinutes(r, claim), 140);
    // Far past the limit, the hour must come off the capped time; taken off the raw age, it would
    // still leave a full mine.
    claim.since -= 5000 * 60;
    win(MINE_ACT_TYPE.rob);
    assert.equal(minedMinutes(r, claim), MINE_MINING_MAX_MINUTE - 60);
});

test('who is driven out keeps half, and his mine is free; who is blockaded keeps his mine', () => {
    assert.equal(win(MINE_ACT_TYPE.block), 0);
    assert.deepEqual([isBlockaded(r, claim.player), claimOn(r, claim.mine)], [true, claim]);
    assert.equal(win(MINE_ACT_TYPE.expel), 100 * perMinute());
    assert.equal(claimOn(r, claim.mine), undefined);
    assert.deepEqual([lastMail().to, lastMail().items[0][1]], [claim.player, 100 * perMinute()]);
});

test('a new holder leaves his old mine, and both yields are mailed', () => {
    takeMine(r, best.id, 1);
    claimOf(r, best.id)!.since -= 100 * 60;
    const before = deliveries(r).length;
    win(MINE_ACT_TYPE.occupy);
    // The old mine's 100 minutes are mailed first, then the loser's whole 200 minutes: no half is
    // lost here.
    assert.deepEqual(
        deliveries(r)
            .slice(before)
            .map(it => [it.to, it.items[0][1]]),
        [
            [best.id, 100],
            [claim.player, 200 * perMinute()],
        ],
    );
    assert.deepEqual([claimOf(r, best.id)?.mine, claimOf(r, claim.player)], [claim.mine, undefined]);
});

test('points come by the minute, while the mine yields', () => {
    // Settles the points up to now, so that the difference below holds ten minutes alone, at 5 a
    // minute.
    passServerTime(r);
    takeMine(r, best.id, 1);
    const score = () => Math.round(scoreOf(r, best.id).day),
        before = score();
    now += 10 * 60000;
    passServerTime(r);
    assert.equal(score() - before, 50);
});
