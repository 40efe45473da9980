import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Event, frameLoop, setClock, Stage } from '#engine';
import { ArrayData, CacheDelete, CacheNew, CopyArray, Ins, md5, Observer, RhythmMgr, TimeOutData } from '#core';

let now = 1;
setClock(() => now);
const frame = (ms: number) => {
    now += ms;
    frameLoop.step();
};

test('an instance and a pool belong to the exact class', () => {
    class A {
        news = 0;
        _onNew() {
            this.news++;
        }
    }
    class B extends A {}
    assert.equal(Ins(B), Ins(B));
    assert.notEqual(Ins(A) as object, Ins(B));
    const b = new B(),
        x = CacheNew(A),
        y = CacheNew(A);
    [b, x, y, y].forEach(CacheDelete);
    assert.deepEqual([CacheNew(A), CacheNew(A)], [y, x]);
    assert.notEqual(CacheNew(A), b);
    assert.equal(y.news, 2);
});

test('a list keeps its walk while entries leave', () => {
    const list = new ArrayData<{ n: number }>(),
        all = [1, 2, 3].map(n => ({ n }));
    all.forEach(it => list.Add(it));
    list.Del_s(all[1]);
    list.ResetIter();
    assert.deepEqual([list.Next(), list.Next(), list.Next()], [all[2], all[0], null]);
    assert.equal(list.deq.length, 2);
    const part: number[] = [9];
    CopyArray([0, 1, 2, 3], part, 2, 5);
    assert.deepEqual(part, [2, 3]);
});

test('events without data wait for the flush, once each and the last first; those with data go at once', () => {
    const log: unknown[] = [];
    for (const id of [58, 1, 2, 3]) Observer.addEventListener(id, e => log.push(e.type, e.data));
    [58, 58, 1, 2, 3].forEach(id => Observer.dispatchEvent(id, 0));
    Observer.dispatchEvent(1 as number, 'now');
    assert.deepEqual(log.splice(0), ['1', 'now']);
    frame(33);
    frame(33);
    assert.deepEqual(log, ['3', null, '2', null, '1', null, '58', null]);
});

test('the tick updates by priority, the newest first, in clamped steps, whoever fails or leaves', t => {
    t.mock.method(console, 'error', () => {});
    const r = new RhythmMgr(),
        stage = new Stage(),
        log: string[] = [];
    r.Init(stage);
    const updater = (name: string) => ({
        OnUpdate: (dt: number) => {
            log.push(name + dt);
        },
    });
    const a = updater('a'),
        b = updater('b'),
        c = updater('c');
    const bad = {
        OnUpdate() {
            r.UnRegister(bad);
            r.UnRegister(a);
            r.Register(a);
            throw new Error('broken');
        },
    };
    const tick = (ms: number) => {
        now += ms;
        stage.dispatchEventWith(Event.RENDER);
        return log.splice(0);
    };
    r.Register(a);
    r.Register(a);
    r.Register(b);
    r.Register(c, 2);
    assert.deepEqual(tick(5), ['c33', 'b33', 'a33']);
    assert.deepEqual(tick(0), []);
    r.Register(bad);
    assert.deepEqual(tick(5000), ['c1000', 'b1000']);
    assert.deepEqual(tick(20), ['c20', 'a20', 'b20']);
});

test('a timeout started again while it waits begins anew, also while the page is hidden', () => {
    const r = new RhythmMgr();
    let fired = 0;
    const t = new TimeOutData(
        () => {
            fired++;
        },
        null,
        100,
    );
    frame(33);
    r.setTimeOut(t);
    r.OnUpdate(80);
    r.setTimeOut(t);
    r.OnUpdate(80);
    assert.equal(fired, 0);
    r.OnUpdate(20);
    assert.equal(fired, 1);
    assert.equal(r.delTimeOut(t), false);
    now += 60_000;
    r.setTimeOut(t);
    r.OnUpdate(1000);
    assert.equal(fired, 1);
});

test('calls are spread over frames in their order, and a broken one ends no other', t => {
    t.mock.method(console, 'error', () => {});
    const log: number[] = [];
    frameLoop.spread([1, 2, 3, 4, 5], 2, n => {
        if (n === 3) throw new Error('broken');
        log.push(n);
    });
    assert.deepEqual(log, [1, 2]);
    frame(33);
    assert.deepEqual(log, [1, 2, 4]);
    frame(33);
    assert.deepEqual(log, [1, 2, 4, 5]);
});

test('digests of texts', () => {
    assert.equal(md5('password'), '5f4dcc3b5aa765d61d8327deb882cf99');
    assert.equal(md5('漢'), '46123efddf7e993fd19bbbb9c6119491');
});
