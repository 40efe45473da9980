/*
 * Fills a queue after one fast or slow load and checks how many pictures start and that the skin
 * still gets its turn.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { LOAD_AHEAD, LoadQueue } from './LoadQueue';

test("on a slow line the pictures of the last window leave room for the next one's skin", () => {
    for (const [ms, pictures] of [
        [100, 9],
        [2500, 5],
    ] as const) {
        const queue = new LoadQueue<string>();
        queue.running = 1;
        // Brings `running` back to 0; 2500 ms passes the 2000 ms mark, so priority 0 stops at
        // five.
        queue.end(ms);
        for (let i = 0; i < 9; i++) queue.add(`picture ${i}`, 0);
        while (queue.running < 9 && queue.take()) queue.running++;
        assert.equal(queue.running, pictures);
        queue.add('ahead', LOAD_AHEAD);
        queue.add('skin', 1);
        assert.equal(queue.take(), 'skin');
    }
});
