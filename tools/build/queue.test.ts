/*
 * Puts a hundred units of 31 steps each through the queue. The waits differ by unit and step, so
 * steps end out of order.
 */
import assert from 'node:assert/strict';
import { availableParallelism } from 'node:os';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { inTurn, makeAll } from './queue';

test('whatever is ready first, the answers are in order, and few units are open at a time', async () => {
    const begun: number[] = [];
    let open = 0,
        most = 0;
    const list = Array.from({ length: 100 }, (_, i) => i);
    const answers = await makeAll(list, async unit => {
        begun.push(unit);
        most = Math.max(most, ++open);
        await Promise.all(Array.from({ length: 30 }, (_, i) => inTurn(() => wait((unit * 7 + i) % 3))));
        await inTurn(() => wait(1));
        open--;
        return unit;
    });
    assert.deepEqual([answers, begun], [list, list]);
    // A unit gives up its place as soon as it has begun, so more units can be open than there are
    // places.
    assert.ok(most <= 2 * (availableParallelism() + 4), `${most} are open`);
});
