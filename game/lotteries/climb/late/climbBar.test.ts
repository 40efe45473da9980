import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Message, Observer } from '#core';
import { EVT_ACHIEVE_PROGRESS, ui, VQAchObserver, WND } from '#game';
import { CLIMB_WINDOWS } from '#late';
import { run } from '../../../../tools/dev/testStage';

test('the best climber is asked for when the own score changes, not with every other goal', t => {
    const { mock } = t.mock.method(Message.prototype, 'send', () => true);
    ui.openFor(WND.climbingBar);
    run(300);
    const before = mock.callCount(),
        score = CLIMB_WINDOWS[1].goals();
    for (let i = 0; i < 5; i++) Observer.dispatchEvent(EVT_ACHIEVE_PROGRESS);
    assert.equal(mock.callCount(), before);
    VQAchObserver.dispatchEvent(score, score);
    assert.equal(mock.callCount(), before + 1);
});
