import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Message, Observer } from '#core';
import { BattleMgr, CLIMB, DxtMgr, EVT_ACHIEVE_PROGRESS, ui, VQAchObserver, WND } from '#game';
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

test('nobody is led to the climb while a battle is on its way', t => {
    const sent = t.mock.method(Message.prototype, 'send', () => true).mock;
    for (const check of ['mayJoin', 'isShown'] as const)
        t.mock.method(DxtMgr.prototype as unknown as Record<typeof check, () => boolean>, check, () => true);
    for (const isAwaited of [true, false]) {
        sent.resetCalls();
        BattleMgr.Ins.SetReqState(isAwaited, isAwaited);
        DxtMgr.Ins.reqEnter(CLIMB.first);
        assert.equal(sent.callCount(), isAwaited ? 0 : 1);
    }
});
