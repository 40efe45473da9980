import assert from 'node:assert/strict';
import { test } from 'node:test';
import { frameLoop, setClock } from '#engine';
import { Observer } from '#core';
import { VQSecTimerMgr, VQTimerMgr } from '#game';

let now = 1;
setClock(() => now);
const frame = (ms: number) => {
    now += ms;
    frameLoop.step();
};

test('a timer fires once a frame with the time passed and keeps the rest; its count ends it', () => {
    const m = VQTimerMgr.Ins,
        log: number[] = [],
        call = (ms: number) => {
            log.push(ms);
        };
    m.Register(call, null, 100);
    m.OnUpdate(250);
    m.OnUpdate(50);
    assert.deepEqual(log.splice(0), [250, 100]);
    m.Register(call, null, 100, 2);
    for (let i = 0; i < 5; i++) m.OnUpdate(100);
    assert.deepEqual(log, [100, 100]);
    assert.equal(m.IsHasRegister(call, null), false);
});

test('a callback may start its own timer again', () => {
    const m = VQTimerMgr.Ins,
        log: string[] = [];
    const once = () => {
        if (log.push('once') < 3) m.Register(once, null, 10, 1);
    };
    const keyed = () => {
        if (log.push('keyed') < 3) m.setTimeOut(4, 10, keyed, null);
    };
    m.Register(once, null, 10, 1);
    for (let i = 0; i < 5; i++) m.OnUpdate(10);
    assert.deepEqual(log.splice(0), ['once', 'once', 'once']);
    m.setTimeOut(4, 10, keyed, null);
    for (let i = 0; i < 5; i++) m.OnUpdate(10);
    assert.deepEqual(log, ['keyed', 'keyed', 'keyed']);
});

test('relogin drops every timer', () => {
    let calls = 0;
    const m = VQTimerMgr.Ins,
        call = () => {
            calls++;
        };
    m.Register(call, null, 10);
    m.setTimeOut('k', 10, call, null);
    Observer.dispatchEvent(4 as number, true);
    m.OnUpdate(10);
    assert.equal(m.IsHasRegister(call, null), false);
    assert.equal(calls, 0);
});

test('the second timer calls in order and lets callbacks leave', () => {
    const m = VQSecTimerMgr.Ins,
        log: string[] = [];
    const a = () => {
            log.push('a');
            m.UnRegister(a, null);
        },
        b = () => {
            log.push('b');
        };
    m.Register(a, null);
    m.Register(b, null, true);
    frame(33);
    frame(1000);
    frame(1000);
    m.UnRegister(b, null);
    frame(1000);
    assert.deepEqual(log, ['b', 'a', 'b', 'b']);
});
