/*
 * Tests tweens, eases, timers and timeouts by a clock that stands still until a test moves it.
 * `frame` adds to `now` and steps the frame loop once, so values can be compared with exact
 * numbers. `now` and the list of running tweens are shared by the tests: the time is never set
 * back, and a tween left running would spoil the counts of `runningTweens` in later tests.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { Ease, frameLoop, runningTweens, setClock, setTimeout, Timer, Tween } from '#engine';

let now = 1;

/** One frame, that many ms after the last one. */
function frame(ms: number): void {
    now += ms;
    frameLoop.step();
}

beforeEach(() => {
    setClock(() => now);
    frame(0);
});

test('steps follow each other without losing time, and a function sees the exact end values', () => {
    const o = { x: 0, alpha: 1, text: 'a' },
        seen: unknown[] = [];
    Tween.get(o)
        .to({ x: 0.3, text: 'b' }, 100, 'quadOut')
        .call((tag: string) => seen.push(tag, o.x, o.text), null, ['end'])
        .wait(50)
        .set({ alpha: 0 })
        .to({ x: 10.3 }, 100);
    // Half of the time is 0.75 of the way with quadOut; the text isn't a number and so waits for
    // the step's end.
    frame(50);
    assert.deepEqual([o.x, o.text, seen], [0.3 * 0.75, 'a', []]);
    // 50 of the 70 ms end the first step, the other 20 go into the wait.
    frame(70);
    assert.deepEqual([seen, o.alpha], [['end', 0.3, 'b'], 1]);
    // The last step reads its start when it begins, 30 ms into the next frame: 50 ms later it is
    // half way from 0 to 10.3, at 5.15. A start of 0.3 would give 5.3.
    o.x = 0;
    frame(80);
    assert.deepEqual([o.alpha, o.x], [0, 5.15]);
    frame(1000);
    assert.deepEqual([o.x, runningTweens()], [10.3, 0]);
});

test('two tweens move one object side by side, until one overrides both', () => {
    const o = { x: 0, y: 0 };
    Tween.get(o).to({ x: 100 }, 100);
    Tween.get(o).wait(50).to({ y: 100 }, 100);
    // y has waited 50 of the 75 ms and moved for 25.
    frame(75);
    assert.deepEqual(o, { x: 75, y: 25 });
    // Both older tweens go before this one starts, so y stays at 25.
    Tween.get(o, { override: true }).to({ x: 0 }, 100);
    frame(100);
    assert.deepEqual(o, { x: 0, y: 25 });
    assert.equal(runningTweens(), 0);
});

test('functions may remove any tween and start new ones while the tweens are walked', () => {
    const a = { x: 0 },
        b = { x: 0 },
        log: string[] = [];
    Tween.get(a)
        .wait(10)
        .call(() => {
            log.push('a');
            // Removing its own tween turns it off, so `run` stops after this call and the next
            // function isn't reached. The tween of b comes later in the walk and finds its slot
            // empty.
            Tween.removeAll(a);
            Tween.removeAll(b);
            Tween.get(a)
                .to({ x: 5 }, 10)
                .call(() => log.push('again'));
        })
        .call(() => log.push('never'));
    Tween.get(b)
        .to({ x: 9 }, 10)
        .call(() => log.push('never'));
    frame(20);
    assert.deepEqual([log, a.x, b.x, runningTweens()], [['a'], 0, 0, 1]);
    frame(20);
    assert.deepEqual([log, a.x, runningTweens()], [['a', 'again'], 5, 0]);
});

test('a loop repeats the same way, and a tween plays again from any position', () => {
    const o = { x: 3 },
        calls: number[] = [];
    const t = Tween.get(o, { loop: true })
        .to({ x: 13 }, 100)
        .call(() => calls.push(now));
    // 50 ms into the second round, from 3 again: 3 + 10 * 0.5 = 8.
    frame(150);
    assert.equal(o.x, 8);
    // Whole rounds are dropped: 20 ms remain, which with the 50 already passed make 70, so x is 3
    // + 7.
    frame(100_000_020);
    assert.equal(o.x, 10);
    assert.ok(calls.length <= 2);
    t.pause();
    frame(50);
    assert.equal(o.x, 10);
    // Finds the paused tween too. After a removal `resume` does nothing, while `play` enters the
    // tween again.
    Tween.removeAll(o);
    t.resume();
    assert.equal(runningTweens(), 0);
    // Puts back the 3 from before the first step, then goes 20 of 100 ms.
    t.play(20);
    assert.equal(o.x, 5);
    frame(10);
    assert.equal(o.x, 6);
    t.remove();
});

test('every curve begins at 0 and ends at 1', () => {
    const { powIn, backOut, ...named } = Ease;
    for (const [name, ease] of Object.entries({ ...named, cubic: powIn(3), back: backOut(5) })) {
        // Leaves room for rounding, as the cosine of a computed right angle isn't exactly 0.
        assert.ok(Math.abs(ease(0)) < 1e-12 && Math.abs(ease(1) - 1) < 1e-12, name);
    }
    // (-0.5)² * (6 * -0.5 + 5) + 1 = 1.5, past the end.
    assert.ok(backOut(5)(0.5) > 1);
});

test('when a page was hidden, what was running is over, and what began meanwhile begins', () => {
    const running = { x: 0 },
        late = { x: 0 },
        log: string[] = [];
    Tween.get(running).to({ x: 100 }, 5000);
    setTimeout(() => log.push('running'), null, 5000);
    // Time passes without a step, so the next two begin long after the last frame.
    now += 60000;
    Tween.get(late).to({ x: 100 }, 100);
    setTimeout(() => log.push('late'), null, 100);
    frame(60000);
    assert.deepEqual([running.x, log, late.x > 0 && late.x < 50], [100, ['running'], true]);
    frame(100);
    assert.deepEqual([late.x, log], [100, ['running', 'late']]);
});

test('a long frame is many short ones: what ends first ends first, and what that begins goes on', () => {
    for (const ms of [1000, 60_000]) {
        const log: string[] = [],
            o = { y: 0, alpha: 0 };
        // The end of the last egg's show ends it for all.
        Tween.get({})
            .wait(600)
            .call(() => log.push('all'));
        Tween.get({})
            .wait(500)
            .call(() => log.push('one'))
            .call(() => setTimeout(() => log.push('its timeout'), null, 50));
        setTimeout(() => log.push('a timeout'), null, 400);
        // A slower movement of the same object takes the place of both.
        Tween.get(o)
            .to({ y: 100 }, 800)
            .call(() => Tween.get(o, { override: true }).to({ y: 200 }, 100));
        Tween.get(o).to({ alpha: 1 }, 300);
        // The ends lie at 400, 500, 550 and 600 ms. One walk by the whole time would log 'all'
        // before 'one', whose tween was started later. The alpha ends at 300, well before the
        // override at 800 removes what is left.
        frame(ms);
        assert.deepEqual([log, o], [['a timeout', 'one', 'its timeout', 'all'], { y: 200, alpha: 1 }]);
    }
});

test('hours without a frame call nothing more often than some seconds do', () => {
    let ticks = 0,
        rounds = 0;
    const timer = new Timer(1000),
        loop = Tween.get({}, { loop: true })
            .wait(20)
            .call(() => rounds++);
    timer.addEventListener(Timer.TICK, () => ticks++);
    timer.start();
    frame(5 * 3_600_000);
    // Five hours would hold 18,000 ticks and 900,000 rounds; a timer fires at most three times in
    // one advance.
    assert.ok(ticks > 0 && ticks <= 6 && rounds <= 2, `${ticks} ticks, ${rounds} rounds`);
    // Neither ends by itself.
    timer.stop();
    loop.remove();
});
