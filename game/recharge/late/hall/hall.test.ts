import assert from 'node:assert/strict';
import { test } from 'node:test';
import { FLAG, welfareHallDots } from '#game';
import { WndWelfareHall } from '#late';
import '../../../../tools/dev/testStage';

test('what lights a page of the welfare hall lights its entry', () => {
    // The hall has a rule of its own for the pet card, and timed boxes light the entry of the friends.
    const known = new Set([...welfareHallDots(), FLAG.petCard, FLAG.treasureBox].map(String)),
        missing = WndWelfareHall.Ins['pages'].flatMap(({ dots = [] }) => dots.filter(dot => !known.has(String(dot))));
    assert.deepEqual(missing, [], 'add them to `welfareHallDots`');
});
